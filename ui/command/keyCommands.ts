import { featureFlags } from '../model/featureFlags'
import { printXML } from '../store/projects'
import { EnterKeyShortcut, EscapeKeyShortcut, PrintXmlShortcut } from '../store/shortcutRecords'
import { addCommands } from './addCommands'
import { type Command, send } from './command'
import * as editing from './editCommands'
import * as layers from './layerCommands'
import * as project from './projectCommands'
import * as running from './runCommands'
import * as view from './viewCommands'

const modules = [project, editing, layers, running, view]
const hasKey = (exported: unknown): exported is Command =>
  typeof exported === 'object' && (exported as Command).shortcut !== undefined

/**
 * The commands that answer their keys anywhere in the editor: each one with a key that these modules export by itself.
 * A copy in an exported menu can have rules of its own, which the key leaves aside.
 */
export const keyCommands: readonly Command[] = [
  ...modules.flatMap<unknown>(Object.values).filter(hasKey),
  ...addCommands,
  { shortcut: EnterKeyShortcut, run: () => {} },
  { shortcut: EscapeKeyShortcut, run: () => {} },
]

/** Commands for those who build the application. */
export const developerCommands: readonly Command[] = [
  { shortcut: PrintXmlShortcut, isEnabled: () => featureFlags.PRINT_XML === true, run: send(printXML) },
]
