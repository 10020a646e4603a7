import type { ConditionalLineBar } from '../../share/types/conditionalLine'
import type { MenuEntry } from '../controls/menu/menuLine'
import { isChoice, isRepeatable } from '../model/conditionalLines/conditionalLine'
import { BAR_LISTS } from '../model/conditionalLines/conditionalLineBars'
import { isCopyOptionEnabled, isLoopOptionEnabled } from '../model/conditionalLines/frameOptions'
import { getLoopStart } from '../model/conditionalLines/pulledBars'
import {
  copyConditionalLineItem,
  deleteConditionalLineItem,
  loopConditionalLineItem,
  pasteConditionalLineItem,
  unloopConditionalLineItem,
} from '../store/conditionalLine'
import { dispatchUndoable } from '../store/dispatchUndoable'
import type { AppStore, RootState } from '../store/rootReducer'
import { getCopiedConditionalLineFrameBlock, getSelectedConditionalLineItem } from '../store/select/conditionalLine'
import { getConditionalLineIndex } from '../store/select/editor'
import { findElementById } from '../store/select/face'
import { getShownBarId, getShownFrames } from '../store/select/timeline'
import * as keys from '../store/shortcutRecords'
import { GlobalShortcutName, rebaseKeyboard } from '../store/shortcuts'
import { clearCurrentElements } from '../store/watchface/selection'
import { type Command, edit } from './command'

/** The menu of a right click on a row, for its layer. */
export function getTimelineMenu(state: RootState): readonly MenuEntry[] {
  const { pickerId } = getSelectedConditionalLineItem(state)
  const remove: Command = {
    shortcut: keys.DeleteShortcut,
    isEnabled: state => getShownBarId(state) !== '',
    run: edit(deleteConditionalLineItem),
  }
  const line = findElementById(state, pickerId)?.conditionalLine
  if (!line || !isRepeatable(getConditionalLineIndex(state))) {
    return [remove]
  }
  const frames = getShownFrames(state)
  const ranges = getRanges(state, pickerId)
  return [
    remove,
    {
      name: line.isLoop ? 'UnLoop' : 'Loop',
      isEnabled: () => isLoopOptionEnabled(pickerId, frames, ranges, line.isLoop),
      run: edit(line.isLoop ? unloopConditionalLineItem : loopConditionalLineItem),
    },
    { ...copyCommand, isEnabled: () => isCopyOptionEnabled(pickerId, frames, ranges, line) },
    {
      ...pasteCommand,
      isEnabled: state =>
        frames[0]?.pickerId === pickerId && getCopiedConditionalLineFrameBlock(state).blockLength !== 0,
    },
  ]
}

const hasFrames = (state: RootState): boolean => getShownFrames(state).length > 0

const copyCommand: Command = { shortcut: keys.CopyShortcut, isEnabled: hasFrames, run: copy }
const pasteCommand: Command = {
  shortcut: keys.PasteShortcut,
  isEnabled: hasFrames,
  run: edit(pasteConditionalLineItem),
}
const deleteCommands: readonly Command[] = [
  { shortcut: keys.DeleteShortcut, run: deleteOrLetGo },
  { shortcut: keys.BackspaceShortcut, run: deleteOrLetGo },
]

/** The commands that answer a key while the designer works in the timeline. */
export const rangeKeyCommands: readonly Command[] = [copyCommand, pasteCommand, ...deleteCommands]
/** The same on lines whose cells can't be copied. */
export const choiceKeyCommands = deleteCommands

function copy({ dispatch, getState }: AppStore): void {
  const [first] = getShownFrames(getState())
  if (first) {
    const { conditionIndex, pickerId, interval } = first
    const originItems = getRanges(getState(), pickerId)
    dispatch(copyConditionalLineItem({ conditionIndex, originItems, interval }))
  }
}

/** Deletes the picked bar. Without one the selection is given up, and no layer is ever deleted. */
function deleteOrLetGo(store: AppStore): void {
  const { dispatch, getState } = store
  if (getShownBarId(getState())) {
    dispatchUndoable(dispatch, deleteConditionalLineItem())
    return
  }
  if (hasFrames(getState())) {
    dispatch(clearCurrentElements())
  }
  dispatch(rebaseKeyboard(GlobalShortcutName))
}

/** The bars of the shown line, without those that a loop covers. */
function getRanges(state: RootState, layerId: string): readonly ConditionalLineBar[] {
  const condition = getConditionalLineIndex(state)
  const line = findElementById(state, layerId)?.conditionalLine
  if (!line || isChoice(condition)) {
    return []
  }
  const loopStart = getLoopStart(line, condition)
  return line[BAR_LISTS[condition]].filter(bar => bar.start < loopStart)
}
