import { featureFlags } from '../model/featureFlags'
import { printXML } from '../store/projects'
import { EnterKeyShortcut, EscapeKeyShortcut, PrintXmlShortcut } from '../store/shortcutRecords'
import { addCommands } from './addCommands'
import { type Command, send } from './command'
import * as editing from './editCommands'
import * as layers from './layerCommands'
import * as project from './projectCommands'
import { publishCommand, runOnDeviceCommand } from './runCommands'
import * as view from './viewCommands'

/** What answers a key anywhere in the editor. */
export const keyCommands: readonly Command[] = [
  project.newProjectCommand,
  project.openProjectCommand,
  project.saveCommand,
  project.saveAsCommand,
  project.closeProjectCommand,
  project.quitCommand,
  editing.undoCommand,
  editing.redoCommand,
  editing.cutCommand,
  editing.copyCommand,
  editing.pasteCommand,
  editing.duplicateCommand,
  editing.styleCopyCommand,
  editing.stylePasteCommand,
  ...layers.groupingCommands,
  runOnDeviceCommand,
  publishCommand,
  view.showPivotCommand,
  layers.showHideCommand,
  editing.selectAllCommand,
  layers.bringToFrontCommand,
  layers.bringForwardCommand,
  layers.sendBackwardCommand,
  layers.sendToBackCommand,
  view.zoomInCommand,
  view.zoomOutCommand,
  view.fitInWindowCommand,
  view.actualSizeCommand,
  layers.lockUnlockCommand,
  editing.deleteCommand,
  editing.backspaceCommand,
  view.handToolCommand,
  view.featureFlagsCommand,
  { shortcut: EnterKeyShortcut, run: () => {} },
  { shortcut: EscapeKeyShortcut, run: () => {} },
  ...addCommands,
]

/** For those who build the application. */
export const developerCommands: readonly Command[] = [
  { shortcut: PrintXmlShortcut, isEnabled: () => featureFlags.PRINT_XML === true, run: send(printXML) },
]
