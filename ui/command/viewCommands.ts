import type { UnknownAction } from '@reduxjs/toolkit'
import { MAX_ZOOM, MIN_ZOOM } from '../../share/constant/limits'
import type { MenuEntry } from '../controls/menu/menuLine'
import { featureFlags } from '../model/featureFlags'
import {
  changeZoomLevel,
  changeZoomLevelByOffset,
  setAlignInWindow,
  setFitInWindow,
  toggleFeatureFlagsDrawer,
  toggleIsHandToolEnabled,
} from '../store/editor/editor'
import { clearGuidelines, setConditionalLineViewVisibility } from '../store/persistence'
import * as preferences from '../store/preferences'
import type { RootState } from '../store/rootReducer'
import { getConditionalLineViewVisibility } from '../store/select/panels'
import * as view from '../store/select/preferences'
import * as keys from '../store/shortcutRecords'
import { type Command, send } from './command'

const ZOOM_STEP = 0.1

const zoomBy = (level: number) => send(() => changeZoomLevelByOffset({ level, min: MIN_ZOOM, max: MAX_ZOOM }))
export const zoomInCommand: Command = { shortcut: keys.ZoomInShortcut, isRepeated: true, run: zoomBy(ZOOM_STEP) }
export const zoomOutCommand: Command = { shortcut: keys.ZoomOutShortcut, isRepeated: true, run: zoomBy(-ZOOM_STEP) }
export const actualSizeCommand: Command = {
  shortcut: keys.ActualSizeShortcut,
  run: send(() => changeZoomLevel({ level: 1, min: MIN_ZOOM, max: MAX_ZOOM })),
}
export const fitInWindowCommand: Command = {
  shortcut: keys.FitInWindowShortcut,
  run: send(() => setFitInWindow(true)),
}
export const handToolCommand: Command = { shortcut: keys.HandToolShortcut, run: send(toggleIsHandToolEnabled) }
export const featureFlagsCommand: Command = { shortcut: keys.FeatureFlagsShortcut, run: send(toggleFeatureFlagsDrawer) }

/** A command that shows its state by a check mark, and leaves the menu open for the next one. */
const toggle = (name: string, isChecked: (state: RootState) => boolean, makeAction: () => UnknownAction): Command => ({
  name,
  isChecked,
  staysOpen: true,
  run: send(makeAction),
})

/** A command after which the canvas has another size, and the face is centred again. */
const centreAfter = ({ run, ...command }: Command): Command => ({
  ...command,
  run: store => {
    run(store)
    store.dispatch(setAlignInWindow(true))
  },
})

export const showPivotCommand: Command = {
  ...toggle('Show Pivot', view.getElementPivotVisibility, preferences.toggleElementPivotVisibility),
  shortcut: keys.ShowPivotShortcut,
}

const outlineMenu: readonly MenuEntry[] = [
  toggle('Outlines', view.getElementOutlineVisibility, preferences.toggleElementOutlineVisibility),
  {
    ...toggle('Labels', view.getElementOutlineWithLabelVisibility, preferences.toggleElementOutlineWithLabelVisibility),
    isEnabled: view.getElementOutlineVisibility,
  },
  toggle('Highlights', view.getElementHighlightVisibility, preferences.toggleElementHighlightVisibility),
]

const snapTargets: readonly MenuEntry[] = [
  toggle('Guides', view.getEnableMovableSnapToGuidelines, preferences.toggleSnapToGuidelinesVisibility),
  ...(featureFlags.SNAP_TO_GRID
    ? [toggle('grid', view.getEnableMovableSnapToGrid, preferences.toggleEnableMovableSnapToGrid)]
    : []),
  ...(featureFlags.SNAP_TO_OBJECT
    ? [toggle('Object', view.getEnableMovableSnapToObject, preferences.toggleEnableMovableSnapToObject)]
    : []),
  toggle('Snap align', view.getEnableMovableSnapToAlign, preferences.toggleEnableMovableSnapToAlign),
]

const snapCommand = toggle('Snap', view.getEnableMovableSnap, preferences.toggleEnableSnapVisibility)
const showGridCommand = centreAfter(
  toggle('Show Grid', view.getPreviewGridVisibility, preferences.togglePreviewGridVisibility),
)
const showRulersCommand = centreAfter(toggle('Show Rulers', view.getRulerVisibility, preferences.toggleRulerVisibility))
const showGuidesCommand = toggle(
  'Show Guides',
  view.getRulerGuidelinesVisibility,
  preferences.toggleRulerGuidelinesVisibility,
)
const lockGuidesCommand = toggle('Lock Guides', view.getRulerGuidelinesLock, preferences.toggleRulerGuidelinesLock)

const guideMenu: readonly MenuEntry[] = [
  showGuidesCommand,
  lockGuidesCommand,
  { name: 'Clear Guides', isIndented: true, staysOpen: true, run: send(clearGuidelines) },
]

const conditionalLineCommand: Command = centreAfter({
  name: 'Conditional Line',
  isChecked: getConditionalLineViewVisibility,
  staysOpen: true,
  run: ({ dispatch, getState }) =>
    dispatch(setConditionalLineViewVisibility(!getConditionalLineViewVisibility(getState()))),
})

export const viewMenu: readonly MenuEntry[] = [
  { name: 'Outlines', isIndented: true, subMenuInfos: outlineMenu },
  snapCommand,
  { name: 'Snap to', isIndented: true, isEnabled: view.getEnableMovableSnap, subMenuInfos: snapTargets },
  showGridCommand,
  toggle('Show Coordinate axis', view.getPreviewAxesVisibility, preferences.togglePreviewAxesVisibility),
  showRulersCommand,
  { name: 'Guides', isIndented: true, isEnabled: view.getRulerVisibility, subMenuInfos: guideMenu },
  showPivotCommand,
  conditionalLineCommand,
]

/** The part of the view menu that a right click on the canvas offers. There, each choice closes the menu. */
export const canvasViewMenu: readonly MenuEntry[] = [
  showPivotCommand,
  showRulersCommand,
  showGridCommand,
  { ...showGuidesCommand, isEnabled: view.getRulerVisibility },
  { ...lockGuidesCommand, isEnabled: view.getRulerVisibility },
  snapCommand,
].map(command => ({ ...command, staysOpen: false }))
