/*
 * Builds the menu for a right click on layers. The state passed to `getLayerMenu` decides which
 * slot lines come first; the other entries are fixed objects whose rules and check marks read the
 * state later. `keyCommands` does not read this module, so the keys on its lines are there for
 * display, and the toggles among the layer commands answer them.
 */
import type { ComplicationSlotType, EdgePosition, Element, LayerItemColor } from '../../share/types/element'
import type { MenuEntry } from '../controls/menu/menuLine'
import { ComplicationSlotGroupChildElements } from '../model/complications/complicationSlots'
import { isElementComplicationSlotGroup } from '../model/elements/elementTypes'
import { setRenameElement } from '../store/editor/editor'
import type { RootState } from '../store/rootReducer'
import * as rules from '../store/select/editRules'
import { getSelectedElements, getSingleElement, hasOneSelectedComponent, hasSelection } from '../store/select/selection'
import { LockUnlockLayerShortcut, ShowHideLayerShortcut } from '../store/shortcutRecords'
import { LAYER_COLORS } from '../store/variables'
import {
  hideSelected,
  lockSelected,
  showSelected,
  unlockSelected,
  updateLayerItemColor,
} from '../store/watchface/layerStates'
import { addComplicationSlot } from '../store/watchface/newLayers'
import { type Command, edit } from './command'
import { clipboardCommands, swapMediaCommand } from './editCommands'
import { groupingCommands } from './layerCommands'

// "Show" and "Hide", and the other pairs, have the same key, which turns the state over. Only one can be chosen.
const showCommand: Command = {
  name: 'Show',
  shortcut: ShowHideLayerShortcut,
  isEnabled: rules.canDoShow,
  run: edit(showSelected),
}
const hideCommand: Command = {
  name: 'Hide',
  shortcut: ShowHideLayerShortcut,
  isEnabled: rules.canDoHide,
  run: edit(hideSelected),
}
/**
 * A click sets the lock on the selection, whereas the key beside it toggles.
 */
const lockCommand: Command = {
  name: 'Lock',
  shortcut: LockUnlockLayerShortcut,
  isEnabled: rules.canDoLock,
  run: edit(lockSelected),
}
const unlockCommand: Command = {
  name: 'Unlock',
  shortcut: LockUnlockLayerShortcut,
  isEnabled: rules.canDoUnLock,
  run: edit(unlockSelected),
}

const renameCommand: Command = {
  name: 'Rename',
  isEnabled: hasOneSelectedComponent,
  // Stores the id in the editor's state, and the new name is given in a later step. The empty id
  // covers the case without a single element, which `isEnabled` is there to exclude.
  run: ({ dispatch, getState }) => dispatch(setRenameElement({ id: getSingleElement(getState())?.id ?? '' })),
}

const paint = (color: LayerItemColor): Command => ({
  name: color,
  // "Default" looks like "Blue" on the canvas, and has no colour in the list.
  color: color === 'Default' ? undefined : LAYER_COLORS[color],
  // The first selected layer decides: with a blue and a pink one selected, "Blue" is checked. A
  // layer without a colour counts as "Default".
  isChecked: state => (getSelectedElements(state)[0]?.layerItemColor ?? 'Default') === color,
  run: edit(() => updateLayerItemColor({ color })),
})
const colorMenu: readonly MenuEntry[] = [
  paint('Default'),
  'divider',
  ...(['Blue', 'Violet', 'Pink', 'Orange', 'Yellow', 'Green'] as const).map(paint),
]

/** The menu of a right click on the layers. */
export const getLayerMenu = (state: RootState): readonly MenuEntry[] => [
  ...getMissingSlots(getSingleElement(state)),
  ...clipboardCommands,
  showCommand,
  hideCommand,
  'divider',
  lockCommand,
  unlockCommand,
  'divider',
  ...groupingCommands,
  'divider',
  swapMediaCommand,
  renameCommand,
  'divider',
  { name: 'Layer color', isEnabled: hasSelection, subMenuInfos: colorMenu },
]

/** A group of edge slots can get back those that were deleted. */
function getMissingSlots(group: Element | undefined): Command[] {
  // Without a single selected slot group there is nothing to add, and the menu begins with "Cut".
  if (!group || !isElementComplicationSlotGroup(group)) {
    return []
  }
  // Compares by position. If an `edgeQuadrant` group has lost its slot at `leftTop`, the other
  // positions are taken and one line remains, "Add Left Top edge complication".
  const taken = new Set(group.child.map(slot => slot.complicationSlotPosition))
  return ComplicationSlotGroupChildElements[group.complicationSlotGroupType ?? 'edgeDuo']
    .filter(([, position]) => !taken.has(position))
    .map(([type, position]) => addSlot(group.id, type, position))
}

/**
 * Parent and position are bound when the menu is built, so the menu must be built again after a
 * slot was added or deleted. The position is given outright, hence no automatic placement.
 */
const addSlot = (parent: string, type: ComplicationSlotType, position: EdgePosition): Command => ({
  name: `Add ${POSITION_NAMES[position]} ${type} complication`,
  run: edit(() => addComplicationSlot({ type, parent, position, autoPlacement: false })),
})
/**
 * The `Record` type makes the compiler ask for a name when a new position is added.
 */
const POSITION_NAMES: Record<EdgePosition, string> = {
  left: 'Left',
  right: 'Right',
  leftTop: 'Left Top',
  leftBottom: 'Left Bottom',
  rightBottom: 'Right Bottom',
  rightTop: 'Right Top',
}
