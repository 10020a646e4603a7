import type { UnknownAction } from '@reduxjs/toolkit'
import { getLineName, type MenuLine } from '../controls/menu/menuLine'
import { dispatchUndoable } from '../store/dispatchUndoable'
import type { AppStore } from '../store/rootReducer'

/**
 * Something that the designer can do. Keys, menus and the toolbar are lists of these records, so that a command has the
 * same name and effect everywhere.
 */
export type Command = MenuLine

/** The usual work of a command: one action. */
export const send =
  (makeAction: () => UnknownAction) =>
  ({ dispatch }: AppStore): void =>
    void dispatch(makeAction())

/** The work of a command that edits: one action, which is one undo step with all that it leads to. */
export const edit =
  (makeAction: () => UnknownAction) =>
  ({ dispatch }: AppStore): void =>
    dispatchUndoable(dispatch, makeAction())

/** A button that has rules of its own for a command. The key stays with the command. */
export const makeButton = (command: Command, rules: Partial<Pick<Command, 'isEnabled' | 'run'>>): Command => ({
  ...command,
  ...rules,
  name: getLineName(command),
  shortcut: undefined,
})
