import type { UnknownAction } from '@reduxjs/toolkit'
import { requestImport } from '../model/creation/importRequests'
import { THEME_COLOR_ID } from '../model/styles/styleGroups'
import { updateSecondInDayInfo } from '../store/dataSource'
import { closeDialog, openDialog } from '../store/dialogs'
import { dispatchUndoable } from '../store/dispatchUndoable'
import { setStyleGroupRenameElement, togglePlayState } from '../store/editor/editor'
import type { AppStore, RootState } from '../store/rootReducer'
import { isTimeLinePlaying } from '../store/select/editor'
import {
  canDoDeletePreview,
  canDoDivideSet,
  canDoMergeSet,
  canDoMove,
  canDoRename,
  getSelectedStyleItemIndex,
  getStyleGroupSelectedElements,
  getStyleGroupSelectedGroup,
  isOptionShown,
} from '../store/select/styleGroups'
import { getDefaultThemeColorIndex } from '../store/select/themeColors'
import { isPlayEnd } from '../store/select/watchData'
import { importImage } from '../store/watchface/imageImports'
import {
  deleteStyleGroupSelectedItemPreview,
  setStyleGroupSelectedItemIndex,
  switchReferenceInfosToStyle,
} from '../store/watchface/styleChoices'
import { clearStyleGroupSelectedElement, setStyleGroupSelectedGroupIndex } from '../store/watchface/styleGroupSelection'
import {
  makeStyleGroup,
  moveForwardOrBackwardStyleGroupSelectedElements,
  renameStyleGroupElement,
  ungroupStyleGroup,
} from '../store/watchface/styleGroups'
import { setDefaultThemeColorIndex } from '../store/watchface/themeColors'
import { chooseFiles } from './chooseMedia'
import type { Command } from './command'

/** The face stands still behind the editor, and shows its styles instead of what taps have brought. */
export function openStyleSetEditor({ dispatch, getState }: AppStore): void {
  if (isPlayEnd(getState())) {
    dispatch(updateSecondInDayInfo({ SEC_IN_DAY: 0 }))
  }
  if (isTimeLinePlaying(getState())) {
    dispatch(togglePlayState({ mode: 'pause' }))
  }
  dispatch(switchReferenceInfosToStyle())
  dispatch(openDialog('StyleGroupDialog'))
}

/** The next opening begins at the first entry, with nothing selected. */
export function closeStyleSetEditor({ dispatch }: AppStore): void {
  dispatch(closeDialog('StyleGroupDialog'))
  dispatch(clearStyleGroupSelectedElement())
  dispatch(setStyleGroupSelectedGroupIndex(0))
}

/** A command that edits the sets, in one undo step together with all that follows from it. */
const editSets = (
  name: string,
  isEnabled: (state: RootState) => boolean,
  makeAction: () => UnknownAction,
): Command => ({
  name,
  isEnabled,
  run: ({ dispatch }) => dispatchUndoable(dispatch, makeAction()),
})
const moveSets = (up: boolean) => () => moveForwardOrBackwardStyleGroupSelectedElements(up)

export const mergeSetCommand = editSets('Merge set', canDoMergeSet, makeStyleGroup)
export const divideSetCommand = editSets('Divide set', canDoDivideSet, ungroupStyleGroup)
export const forwardSetCommand: Command = { ...editSets('Forward', canDoMove, moveSets(true)), isRepeated: true }
export const backwardSetCommand: Command = { ...editSets('Backward', canDoMove, moveSets(false)), isRepeated: true }

const renameCommand: Command = {
  name: 'Rename',
  isEnabled: canDoRename,
  run: ({ dispatch, getState }) => {
    const [first] = getStyleGroupSelectedElements(getState())
    dispatch(setStyleGroupRenameElement({ id: first?.id ?? '' }))
  },
}
const menuOfEntries: readonly Command[] = [mergeSetCommand, divideSetCommand]
const menuOfElements: readonly Command[] = [...menuOfEntries, renameCommand]
/** Sets are named in their rows. */
export const getStyleGroupSetMenu = (state: RootState): readonly Command[] =>
  canDoMove(state) ? menuOfEntries : menuOfElements

/** The wearer's choice, as the face shows it from now on. Choosing the shown option again costs no undo step. */
export function chooseStyleOption({ dispatch, getState }: AppStore, id: string, index: number): void {
  const isColor = id === THEME_COLOR_ID
  const isShown = isColor ? getDefaultThemeColorIndex(getState()) === index : isOptionShown(getState(), id, index)
  if (!isShown) {
    dispatchUndoable(
      dispatch,
      isColor ? setDefaultThemeColorIndex(index) : setStyleGroupSelectedItemIndex({ id, index }),
    )
  }
}

const deletePreviewCommand: Command = {
  name: 'Delete preview image',
  isEnabled: canDoDeletePreview,
  run: ({ dispatch, getState }) => {
    const id = getStyleGroupSelectedGroup(getState())?.id ?? ''
    const index = getSelectedStyleItemIndex(getState(), id)
    dispatchUndoable(dispatch, deleteStyleGroupSelectedItemPreview({ id, index }))
  },
}
/** The set and the option are known by now, whatever is chosen while the file is copied. */
const swapPreviewCommand: Command = {
  name: 'Swap preview image',
  opensFiles: true,
  run: store => {
    const id = getStyleGroupSelectedGroup(store.getState())?.id ?? ''
    const value = { id, index: getSelectedStyleItemIndex(store.getState(), id) }
    const [file] = chooseFiles(store, 'image', false, 'image')
    if (file) {
      store.dispatch(importImage(requestImport(file, { type: 'stylePreview', value })))
    }
  },
}
export const previewMenu: readonly Command[] = [deletePreviewCommand, swapPreviewCommand]

/** Names an option of an entry by one of the designer's texts, or the entry itself. */
export function nameStyles({ dispatch }: AppStore, id: string, textId: string, option?: number): void {
  const isLocalizationText = option === undefined
  const renaming = { id, name: textId, isLocalizationText, styleGroupOptionIndex: option }
  dispatchUndoable(dispatch, renameStyleGroupElement(renaming))
}
