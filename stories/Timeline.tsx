import type { ConditionIndex } from '../share/types/conditionalLine'
import { INIT_CONDITIONALLINE } from '../ui/model/conditionalLines/conditionalLine'
import { LayerPanel } from '../ui/panels/layers/LayerPanel'
import {
  loopConditionalLineItem,
  setSelectedConditionalLineFrames,
  updateSelectedConditionalLineItem,
} from '../ui/store/conditionalLine'
import { updateSecondInDayInfo } from '../ui/store/dataSource'
import {
  changeConditionalLineIndex,
  changeConditionalLineScrollLeft,
  changeTimeScale,
  setLayerSearchText,
} from '../ui/store/editor/editor'
import type { TimeScale } from '../ui/store/editor/state'
import { setConditionalLineViewVisibility } from '../ui/store/persistence'
import type { AppStore } from '../ui/store/rootReducer'
import { getAllElementIds } from '../ui/store/select/face'
import { updateConditionalLineToElement } from '../ui/store/watchface/conditionalLines'
import { changeCurrentElements } from '../ui/store/watchface/selection'
import { WithFace } from './page/WithFace'

const HOUR = 3600

type View = {
  condition?: ConditionIndex
  timeScale?: TimeScale
  left?: number
  prepare?: (store: AppStore, ids: readonly string[]) => void
}

/** Two layers follow the condition, the second one with a picked bar; the others are shown all day. */
const show = (view: View = {}) => (
  <WithFace face="kinds" prepare={store => openTimeline(store, view)}>
    <div style={{ display: 'grid', gridTemplateColumns: 'auto 1fr', height: '100vh' }}>
      <LayerPanel />
    </div>
  </WithFace>
)

function openTimeline(store: AppStore, { condition = 'Time', timeScale = 2, left = 0, prepare }: View): void {
  const { dispatch, getState } = store
  const ids = getAllElementIds(getState())
  dispatch(updateSecondInDayInfo({ SEC_IN_DAY: 10 * HOUR + 512 }))
  dispatch(changeConditionalLineIndex({ index: condition }))
  dispatch(changeTimeScale(timeScale))
  dispatch(changeConditionalLineScrollLeft({ left }))
  drawLines(store, condition, ids)
  prepare?.(store, ids)
  dispatch(setConditionalLineViewVisibility(true))
}

function drawLines({ dispatch }: AppStore, condition: ConditionIndex, ids: readonly string[]): void {
  const bars = (id: string, ...ranges: [number, number][]) =>
    ranges.map(([start, end], at) => ({ id, barId: `bar${at}`, start, end }))
  for (const id of ids.slice(0, 2)) {
    dispatch(
      updateConditionalLineToElement({
        ...INIT_CONDITIONALLINE,
        id,
        activatedCondition: condition,
        timeItems: bars(
          id,
          [6 * HOUR, 9 * HOUR],
          [12 * HOUR, 13.5 * HOUR],
          [14 * HOUR, 15 * HOUR],
          [15 * HOUR, 22 * HOUR],
        ),
        batteryItems: bars(id, [0, 22], [30, 30], [40, 100]),
        stepsItems: bars(id, [0, 22], [30, 30], [40, 100]),
        weatherItems: bars(id, [0, 0], [2, 3]),
        hourItem: { id, barId: 'bar0', hourMode: '12h' },
        event: { id, barId: 'bar0', eventType: 'BatteryLow' },
      }),
    )
  }
  const picked = ids[1] ?? ''
  dispatch(changeCurrentElements({ elements: [picked] }))
  dispatch(updateSelectedConditionalLineItem({ conditionIndex: condition, item: { id: picked, barId: 'bar0' } }))
}

/** Repeats two hours from the cell of 16:00 on. */
function loop({ dispatch }: AppStore, ids: readonly string[]): void {
  const cell = { conditionType: 'Time', id: ids[0] ?? '', interval: HOUR } as const
  dispatch(setSelectedConditionalLineFrames({ ...cell, index: 16, startValue: 16 * HOUR, opt: 'none' }))
  dispatch(setSelectedConditionalLineFrames({ ...cell, index: 17, startValue: 17 * HOUR, opt: 'shift' }))
  dispatch(loopConditionalLineItem())
  dispatch(setSelectedConditionalLineFrames({ ...cell, index: 7, startValue: 7 * HOUR, opt: 'none' }))
  dispatch(setSelectedConditionalLineFrames({ ...cell, index: 10, startValue: 10 * HOUR, opt: 'shift' }))
}

export const Hours = () => show()
export const Minutes = () => show({ timeScale: 1, left: 8 * 337 })
export const Seconds = () => show({ timeScale: 0, left: 8 * 86_400 })
export const Battery = () => show({ condition: 'Battery' })
export const Steps = () => show({ condition: 'Steps', left: 700 })
export const Weather = () => show({ condition: 'Weather' })
export const Hour = () => show({ condition: 'Hour' })
export const Event = () => show({ condition: 'Event' })
export const Loop = () => show({ prepare: loop })
export const Search = () => show({ prepare: ({ dispatch }) => dispatch(setLayerSearchText({ info: 'e' })) })
