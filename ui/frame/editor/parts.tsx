import type { ComponentType } from 'react'
import { FramePanel } from '../../panels/frames/FramePanel'
import { LayerPanel } from '../../panels/layers/LayerPanel'
import { RunPanel } from '../../panels/run/RunPanel'
import { TimeBar } from '../../panels/run/TimeBar'
import { ConditionTabs } from '../../panels/timeline/ConditionTabs'
import { PropertiesPanel } from '../../properties/PropertiesPanel'
import type { RootState } from '../../store/rootReducer'
import {
  getLayerViewVisibility,
  getMultimediaPanelVisibility,
  getPropertyViewVisibility,
  getRunViewVisibility,
} from '../../store/select/panels'

/**
 * From the left; the timeline lies in the panel of the layers. `conditions` are tabs below that of the timeline, and
 * `time` is the bar below the canvas.
 */
type Place = 'layers' | 'frames' | 'conditions' | 'time' | 'run' | 'properties'

type PagePart = {
  place: Place
  View: ComponentType
  /** Always, when absent. */
  isShown?: (state: RootState) => boolean
}

/** What lies around the canvas. */
export const pageParts: readonly PagePart[] = [
  { place: 'layers', View: LayerPanel, isShown: getLayerViewVisibility },
  { place: 'frames', View: FramePanel, isShown: getMultimediaPanelVisibility },
  { place: 'conditions', View: ConditionTabs },
  { place: 'time', View: TimeBar },
  { place: 'run', View: RunPanel, isShown: getRunViewVisibility },
  { place: 'properties', View: PropertiesPanel, isShown: getPropertyViewVisibility },
]
