import { hexToRgba } from '../../share/util/colors'
import type { AppStore } from '../../ui/store/rootReducer'
import { setCurrentElementsColorInfo } from '../../ui/store/watchface/colors'
import {
  setCircularProgressBarDimensionProperty,
  setCircularProgressBarThickness,
} from '../../ui/store/watchface/curves'
import { addColon, addDigitalClock, addProgressBar, addShape, addText } from '../../ui/store/watchface/newLayers'
import { setCurrentElementsExpressionProperty, setCurrentElementsRangeValue } from '../../ui/store/watchface/properties'
import { setFontProperty } from '../../ui/store/watchface/texts'
import { addCircleComplication } from './complication'
import { follow, type Look, set, settle, write } from './layers'
import { addDigits, addPictures } from './pictures'

const LIME = '#D8FF3E'

/** A digital watch for the track: the ring counts the steps towards the goal, a light runs one lap a minute. */
export async function drawNightRun(store: AppStore): Promise<void> {
  const { dispatch } = store
  await addPictures(store, 'image', 'image/background_lanes.png')
  settle(store, { name: 'Lanes' })
  await addPictures(store, 'index', 'index/hour_track.png')
  settle(store, { name: 'Track marks', color: '#9AA6B3', isAlwaysOn: true })
  addStepRing(store)
  await addPictures(store, 'analogHandCustom', 'watch hand/sec_runner.png')
  follow(store, 'SEC', { movement: 'sweep' })
  settle(store, { name: 'Runner' })
  dispatch(addText())
  write(store, {
    text: '[DAY_WEEK_S] [DAY_1_31] [MON_S]',
    font: 'Oswald-Medium',
    size: 26,
    letterCase: 'uppercase',
  })
  settle(store, { name: 'Date', at: [125, 62], size: [200, 36], color: LIME, isAlwaysOn: true })
  await addTime(store)
  addPlate(store, { name: 'Heart rate plate', at: [79, 239] })
  addPlate(store, { name: 'Battery plate', at: [182, 279] })
  addPlate(store, { name: 'Step count plate', at: [285, 239] })
  addComplications(store)
}

function addStepRing(store: AppStore): void {
  const { dispatch } = store
  dispatch(addProgressBar({ type: 'circular' }))
  dispatch(setCircularProgressBarDimensionProperty({ category: 'range', propName: 'circularWidth', propValue: 408 }))
  dispatch(setCircularProgressBarThickness({ category: 'dimension', propName: 'thickness', propValue: 6 }))
  // The expression is added to the value of the property.
  dispatch(setCurrentElementsRangeValue({ category: 'range', propName: 'value', propValue: 0 }))
  dispatch(setCurrentElementsExpressionProperty({ category: 'range', propName: 'value', value: '[SC_PER]' }))
  set(store, 'color', { backgroundOpacity: 14 })
  settle(store, { name: 'Steps', at: [21, 21], color: LIME })
}

/** Adds a clock whose digits are pictures. */
async function addTime(store: AppStore): Promise<void> {
  const { dispatch } = store
  await addDigits(store, 'track', 'Track', 108)
  const finish = (look: Look) => {
    const propValue = { type: 'bitmap', name: 'Track', value: 'Track' } as const
    dispatch(setFontProperty({ category: 'textAppearance', propName: 'font', propValue }))
    settle(store, { ...look, isAlwaysOn: true })
  }
  dispatch(addDigitalClock({ digitalClockTypes: ['h'] }))
  set(store, 'textAppearance', { textAlign: 'end' })
  finish({ name: 'Hours', at: [50, 110], size: [156, 108] })
  dispatch(addColon())
  finish({ name: 'Colon', at: [206, 110], size: [38, 108], color: LIME })
  dispatch(addDigitalClock({ digitalClockTypes: ['m'] }))
  set(store, 'textAppearance', { textAlign: 'start' })
  finish({ name: 'Minutes', at: [244, 110], size: [156, 108] })
}

function addPlate(store: AppStore, look: Look): void {
  store.dispatch(addShape({ shape: 'Ellipse' }))
  set(store, 'stroke', { thickness: 2 })
  store.dispatch(setCurrentElementsColorInfo({ ...hexToRgba('#FFFFFF2E'), type: 'stroke' }))
  settle(store, { ...look, size: [86, 86], color: '#0B0F14B0' })
}

function addComplications(store: AppStore): void {
  const shortText = { font: 'Oswald-Medium', size: 26 }
  const shortTitle = { font: 'Oswald-Regular', size: 14 }
  addCircleComplication(
    store,
    { name: 'Heart rate', at: [76, 236] },
    {
      provider: 'HEART_RATE',
      type: 'shortText',
      layout: 'shortTextIconTitle',
      parts: { icon: { color: '#FF7466' }, shortText, shortTitle, rangedValue: { color: '#FF7466', thickness: 6 } },
    },
  )
  addCircleComplication(
    store,
    { name: 'Battery', at: [179, 276] },
    {
      provider: 'WATCH_BATTERY',
      type: 'rangedValue',
      layout: 'rangeIconText',
      parts: { rangedValue: { color: '#6FD3FF', thickness: 6 }, shortText: { ...shortText, size: 24 }, shortTitle },
    },
  )
  addCircleComplication(
    store,
    { name: 'Step count', at: [282, 236] },
    {
      provider: 'STEP_COUNT',
      type: 'shortText',
      layout: 'shortTextTitle',
      parts: { shortText: { ...shortText, color: LIME }, shortTitle, rangedValue: { color: LIME, thickness: 6 } },
    },
  )
}
