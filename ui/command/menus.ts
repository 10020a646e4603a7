import { isMenuLine, type MenuEntry } from '../controls/menu/menuLine'
import { addEllipseCommand, addRectangleCommand, addRoundRectangleCommand } from './addCommands'
import type { Command } from './command'
import { deleteCommand, redoCommand, undoCommand } from './editCommands'
import { openCommand, quitCommand, saveCommand } from './projectCommands'

export const mainMenu: readonly MenuEntry[] = [
  openCommand,
  saveCommand,
  'divider',
  undoCommand,
  redoCommand,
  'divider',
  deleteCommand,
  'divider',
  quitCommand,
]

export const addMenu: readonly MenuEntry[] = [addRectangleCommand, addRoundRectangleCommand, addEllipseCommand]

/** What answers a key anywhere in the editor. */
export const keyCommands: readonly Command[] = [...mainMenu, ...addMenu]
  .filter(isMenuLine)
  .filter(command => command !== quitCommand)
