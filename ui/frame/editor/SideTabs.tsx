import { CirclePlay, Clock, Layers, SlidersHorizontal } from 'lucide-react'
import { pressTimelineTab } from '../../command/timelineTabs'
import { SideTab } from '../../controls/SideTab'
import { ConditionTabs } from '../../panels/timeline/ConditionTabs'
import { setAlignInWindow } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector, useAppStore } from '../../store/hooks'
import {
  setMultimediaViewVisibility,
  toggleLayerViewVisibility,
  togglePropertyViewVisibility,
  toggleRunViewVisibility,
} from '../../store/persistence'
import { getConditionalLineIndex } from '../../store/select/editor'
import {
  getLayerViewVisibility,
  getPropertyViewVisibility,
  getRunViewVisibility,
  isTimelineShown,
} from '../../store/select/panels'
import styles from './SideTabs.module.css'

export function LeftTabs() {
  const store = useAppStore()
  const toggleLayers = () => {
    store.dispatch(toggleLayerViewVisibility())
    store.dispatch(setMultimediaViewVisibility(false))
    store.dispatch(setAlignInWindow(true))
  }
  return (
    <div className={styles.left}>
      <SideTab
        label="Show/Hide Layer"
        icon={Layers}
        isOpen={useAppSelector(getLayerViewVisibility)}
        onClick={toggleLayers}
      />
      <SideTab
        label="Show/Hide Timeline"
        icon={Clock}
        isOpen={useAppSelector(state => isTimelineShown(state) && getConditionalLineIndex(state) === 'Time')}
        onClick={() => pressTimelineTab(store, 'Time')}
      />
      <ConditionTabs />
    </div>
  )
}

export function RightTabs() {
  const dispatch = useAppDispatch()
  const toggle = (toggleVisibility: () => Parameters<typeof dispatch>[0]) => () => {
    dispatch(toggleVisibility())
    dispatch(setAlignInWindow(true))
  }
  return (
    <div className={styles.right}>
      <SideTab
        label="Show/Hide Properties"
        icon={SlidersHorizontal}
        isAtRight
        isOpen={useAppSelector(getPropertyViewVisibility)}
        onClick={toggle(togglePropertyViewVisibility)}
      />
      <SideTab
        label="Show/Hide Run"
        icon={CirclePlay}
        isAtRight
        isOpen={useAppSelector(getRunViewVisibility)}
        onClick={toggle(toggleRunViewVisibility)}
      />
    </div>
  )
}
