import type { MenuEntry } from '../controls/menu/menuLine'
import type { RootState } from '../store/rootReducer'
import { canDoHidePivot, canDoResetPivot, canDoShowPivot } from '../store/select/editRules'
import { getSelectedIds, hasSelection } from '../store/select/selection'
import { setPivotVisibilitySelected } from '../store/watchface/layerStates'
import { setMultipleProperty } from '../store/watchface/properties'
import { type Command, edit } from './command'
import { clipboardCommands, pasteCommand, swapMediaCommand } from './editCommands'
import { groupingCommands } from './layerCommands'
import { canvasViewMenu } from './viewCommands'

const showPivotCommand: Command = {
  name: 'Show Pivot',
  isEnabled: canDoShowPivot,
  run: edit(() => setPivotVisibilitySelected(true)),
}
const hidePivotCommand: Command = {
  name: 'Hide Pivot',
  isEnabled: canDoHidePivot,
  run: edit(() => setPivotVisibilitySelected(false)),
}
const resetPivotCommand: Command = {
  name: 'Reset Pivot',
  isEnabled: canDoResetPivot,
  run(store) {
    const middle = { category: 'rotate', propName: 'pivot', propValue: { x: 50, y: 50 } } as const
    edit(() => setMultipleProperty(getSelectedIds(store.getState()).map(id => ({ id, ...middle }))))(store)
  },
}

const view: MenuEntry = { name: 'View', subMenuInfos: canvasViewMenu }

const elementMenu: readonly MenuEntry[] = [
  ...clipboardCommands,
  'divider',
  showPivotCommand,
  hidePivotCommand,
  resetPivotCommand,
  swapMediaCommand,
  'divider',
  ...groupingCommands,
  'divider',
  view,
]

/** The menu of a right click on the canvas. Its press has already selected the element there. */
export const getCanvasMenu = (state: RootState): readonly MenuEntry[] =>
  hasSelection(state) ? elementMenu : [pasteCommand, 'divider', view]
