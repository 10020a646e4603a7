import { hexToRgba } from '../../share/util/colors'
import type { GradientControl } from '../../ui/model/colors/gradientEdits'
import type { AppStore } from '../../ui/store/rootReducer'
import {
  setCurrentElementsColorInfo,
  setCurrentElementsColorType,
  setCurrentElementsGradientControl,
} from '../../ui/store/watchface/colors'
import {
  setCircularProgressBarDimensionProperty,
  setCircularProgressBarThickness,
} from '../../ui/store/watchface/curves'
import { addDigitalClock, addProgressBar, addShape, addText } from '../../ui/store/watchface/newLayers'
import { setCurrentElementsExpressionProperty, setCurrentElementsRangeValue } from '../../ui/store/watchface/properties'
import { type Look, set, settle, write } from './layers'

/** A clock for phones, made of shapes alone. The ring around the sun counts the seconds. */
export function drawEveningHills(store: AppStore): void {
  const { dispatch } = store
  dispatch(addShape({ shape: 'Rectangle' }))
  settle(store, { name: 'Sky', at: [0, 0], size: [1080, 1080] })
  fill(store, 'linear', { '#171038': 0, '#5A2A70': 45, '#E8705F': 75, '#FFC98A': 100 }, DOWNWARD)
  dispatch(addShape({ shape: 'Ellipse' }))
  settle(store, { name: 'Sun', at: [400, 600], size: [280, 280] })
  fill(store, 'radial', { '#FFF8DC': 0, '#FFD591': 50 }, {})
  addSecondRing(store)
  addHill(store, { name: 'Far hill', at: [-300, 760], size: [1000, 700], color: '#8A4068' })
  addHill(store, { name: 'Middle hill', at: [420, 720], size: [1100, 800], color: '#5B2B5C' })
  addHill(store, { name: 'Near hill', at: [-260, 880], size: [1500, 700], color: '#2A1540' })

  dispatch(addDigitalClock({ digitalClockTypes: ['hm'] }))
  write(store, { font: 'Oswald-Light', size: 280 })
  settle(store, { name: 'Time', at: [90, 70], size: [900, 330], isAlwaysOn: true })
  dispatch(addText())
  write(store, { text: '[DAY_WEEK_F], [DAY_1_31] [MON_F]', font: 'Montserrat-Regular', size: 44 })
  settle(store, { name: 'Date', at: [90, 410], size: [900, 60], color: '#F4DCEA', isAlwaysOn: true })
  dispatch(addText())
  write(store, { text: '[BATT_PER] %', font: 'Montserrat-Medium', size: 34 })
  settle(store, { name: 'Battery', at: [440, 985], size: [200, 46], color: '#F4DCEA' })
}

const DOWNWARD: GradientControl = { startPos: { value: { x: 50, y: 0 } }, endPos: { value: { x: 50, y: 100 } } }

function addHill(store: AppStore, look: Look): void {
  store.dispatch(addShape({ shape: 'Ellipse' }))
  settle(store, look)
}

function addSecondRing(store: AppStore): void {
  const { dispatch } = store
  dispatch(addProgressBar({ type: 'circular' }))
  dispatch(setCircularProgressBarDimensionProperty({ category: 'range', propName: 'circularWidth', propValue: 340 }))
  dispatch(setCircularProgressBarThickness({ category: 'dimension', propName: 'thickness', propValue: 6 }))
  dispatch(setCurrentElementsRangeValue({ category: 'range', propName: 'value', propValue: 0 }))
  dispatch(setCurrentElementsRangeValue({ category: 'range', propName: 'max', propValue: 60 }))
  dispatch(setCurrentElementsExpressionProperty({ category: 'range', propName: 'value', value: '[SEC]' }))
  set(store, 'color', { backgroundOpacity: 20 })
  settle(store, { name: 'Seconds', at: [370, 570], color: '#FFE9C2' })
}

/** Fills a layer with a gradient. The stops are colours with their places in per cent. */
function fill(
  { dispatch }: AppStore,
  colorType: 'linear' | 'radial',
  stops: Readonly<Record<string, number>>,
  control: GradientControl,
): void {
  dispatch(setCurrentElementsColorType({ colorType }))
  dispatch(setCurrentElementsColorInfo({ colors: Object.keys(stops).map(hexToRgba), weights: Object.values(stops) }))
  dispatch(setCurrentElementsGradientControl(control))
}
