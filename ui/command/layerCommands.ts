/*
 * Defines the commands that change the selected layers as a whole: grouping and masks, stacking
 * order, visibility, lock and theme colour. The actions are given no ids and work on the selection
 * in the store. Exports with a `shortcut` are gathered by `keyCommands`, while those with just a
 * name are run from elsewhere in the interface. The buttons for the order are derived from their
 * commands but follow a stricter rule.
 */
import { dispatchUndoable } from '../store/dispatchUndoable'
import { canDoGroup, canDoMask, canDoReorder, canDoUngroup, canDoUnmask } from '../store/select/editRules'
import { getSelectedIds, hasSelection, isSomeSelectedElementVisible } from '../store/select/selection'
import * as keys from '../store/shortcutRecords'
import { makeGroup, makeMask, ungroup, unmask } from '../store/watchface/grouping'
import {
  hideSelected,
  showSelected,
  toggleLockSelected,
  toggleVisibilitySelected,
} from '../store/watchface/layerStates'
import {
  changeOrderBackAllSelected,
  changeOrderBackwardAllSelected,
  changeOrderForwardAllSelected,
  changeOrderFrontAllSelected,
} from '../store/watchface/layerTree'
import { toggleAllApplyThemeColorProperty } from '../store/watchface/themeColors'
import { type Command, edit, makeButton } from './command'

/**
 * One layer is enough, and it may itself be a group or a mask.
 */
export const groupCommand: Command = { shortcut: keys.GroupShortcut, isEnabled: canDoGroup, run: edit(makeGroup) }
export const ungroupCommand: Command = { shortcut: keys.UngroupShortcut, isEnabled: canDoUngroup, run: edit(ungroup) }
export const maskCommand: Command = {
  shortcut: keys.MaskShortcut,
  isEnabled: canDoMask,
  // Explains the disabled line just when the shape is the cause: several layers are selected and
  // could be grouped, yet not masked. With one layer selected there is no tooltip.
  tooltipForSemantic: state =>
    canDoGroup(state) && getSelectedIds(state).length > 1 && !canDoMask(state) ? NO_SHAPE_MSG : undefined,
  run: edit(makeMask),
}
/**
 * Declared after its use, which works because the tooltip function first reads it when a menu
 * asks.
 */
const NO_SHAPE_MSG =
  'A mask takes the shape of the lowest selected layer. That can be a shape, a picture, a text or a progress bar.'
export const unmaskCommand: Command = { shortcut: keys.UnmaskShortcut, isEnabled: canDoUnmask, run: edit(unmask) }
/** These commands have the same order in all menus. */
export const groupingCommands: readonly Command[] = [groupCommand, ungroupCommand, maskCommand, unmaskCommand]

// The keys of these commands work during a layer search, too.
export const bringToFrontCommand: Command = {
  shortcut: keys.BringToFrontShortcut,
  run: edit(changeOrderFrontAllSelected),
}
/**
 * The single steps carry `isRepeated`; the jumps to front and back do not, as one run already
 * reaches the end.
 */
export const bringForwardCommand: Command = {
  shortcut: keys.BringForwardShortcut,
  isRepeated: true,
  run: edit(changeOrderForwardAllSelected),
}
export const sendBackwardCommand: Command = {
  shortcut: keys.SendBackwardShortcut,
  isRepeated: true,
  run: edit(changeOrderBackwardAllSelected),
}
export const sendToBackCommand: Command = {
  shortcut: keys.SendToBackShortcut,
  run: edit(changeOrderBackAllSelected),
}

// A list that a search has found has no order.
export const forwardButton = makeButton(bringForwardCommand, { isEnabled: canDoReorder })
/**
 * The rule belongs to the button alone. On the command it would also stop the key during a layer
 * search.
 */
export const backwardButton = makeButton(sendBackwardCommand, { isEnabled: canDoReorder })

export const showHideCommand: Command = {
  shortcut: keys.ShowHideLayerShortcut,
  run: edit(toggleVisibilitySelected),
}
/**
 * Also answers the key shown beside "Lock" and "Unlock" in the layer menu, whose own lines are not
 * among the key commands.
 */
export const lockUnlockCommand: Command = { shortcut: keys.LockUnlockLayerShortcut, run: edit(toggleLockSelected) }

/** If any of the selected layers is shown, all are hidden. */
export const changeVisibilityCommand: Command = {
  name: 'Change Visibility',
  isRepeated: true,
  isEnabled: hasSelection,
  // The action depends on the state, so it is chosen at the moment of the run. With one layer
  // shown and one hidden, the first run hides both and the next shows both.
  run: ({ dispatch, getState }) =>
    dispatchUndoable(dispatch, isSomeSelectedElementVisible(getState()) ? hideSelected() : showSelected()),
}
export const applyThemeColorCommand: Command = {
  name: 'Apply Theme Color',
  isRepeated: true,
  isEnabled: hasSelection,
  run: edit(toggleAllApplyThemeColorProperty),
}
