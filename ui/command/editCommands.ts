import { dispatchUndoable } from '../store/dispatchUndoable'
import { canDoRedo, canDoUndo, redo, undo } from '../store/history'
import { canDoDelete } from '../store/select/editRules'
import { DeleteShortcut, RedoShortcut, UndoShortcut } from '../store/shortcutRecords'
import { deleteSelected } from '../store/watchface/layerTree'
import type { Command } from './command'

export const undoCommand: Command = {
  shortcut: UndoShortcut,
  isEnabled: canDoUndo,
  run: ({ dispatch }) => dispatch(undo()),
}

export const redoCommand: Command = {
  shortcut: RedoShortcut,
  isEnabled: canDoRedo,
  run: ({ dispatch }) => dispatch(redo()),
}

export const deleteCommand: Command = {
  shortcut: DeleteShortcut,
  isEnabled: canDoDelete,
  run: ({ dispatch }) => dispatchUndoable(dispatch, deleteSelected()),
}
