import { featureFlags } from '../model/featureFlags'
import { printXML } from '../store/projects'
import { EnterKeyShortcut, EscapeKeyShortcut, PrintXmlShortcut } from '../store/shortcutRecords'
import * as adding from './addCommands'
import { type Command, send } from './command'
import * as editing from './editCommands'
import * as layers from './layerCommands'
import * as project from './projectCommands'
import * as running from './runCommands'
import * as view from './viewCommands'

const modules = [project, editing, layers, running, view, adding]
const hasKey = (exported: unknown): exported is Command =>
  typeof exported === 'object' && (exported as Command).shortcut !== undefined

/** Every exported command with a key, be it in a list, answers that anywhere in the editor. */
export const keyCommands: readonly Command[] = [
  ...new Set(modules.flatMap(module => Object.values(module).flat()).filter(hasKey)),
  { shortcut: EnterKeyShortcut, run: () => {} },
  { shortcut: EscapeKeyShortcut, run: () => {} },
]

/** Commands for those who build the application. */
export const developerCommands: readonly Command[] = [
  { shortcut: PrintXmlShortcut, isEnabled: () => featureFlags.PRINT_XML === true, run: send(printXML) },
]
