import type { UnknownAction } from '@reduxjs/toolkit'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { openStory } from '../scripts/openStory'
import type { CategoryKey } from '../share/types/category'
import type { Element, Scene } from '../share/types/element'
import type { PropertyChange, PropertyName, PropertyValue } from '../share/types/propertyChange'
import { ColorWhite } from '../share/util/colors'
import { DefaultGradientColorDataValue } from './model/colors/gradientDefaults'
import { listKinds } from './model/elements/elementKinds'
import { DefaultBitmapFont, NegativeGyroAxis, PositiveGyroAxis } from './model/templates/properties'
import { getChildrenElements } from './model/tree/sceneLookup'
import { setCurrentElementsProperty } from './store/watchface/properties'
import { changeCurrentElements } from './store/watchface/selection'
import { convertXml } from './wff/convertXml'
import { createTestServices, testFace } from './wff/testContext'

/** The places that follow a property at once: the layer on the canvas, the panel, the face written for the watch. */
type Place = 'canvas' | 'panel' | 'watch'
/** A value other than the layer's, and the places, or "nowhere" where only other properties or the host use it. */
type Trial<Value> = readonly [value: Value, places: `${Place}` | `${Place} ${Place}` | 'canvas panel watch' | 'nowhere']
type Trials<Key extends CategoryKey> = { readonly [Name in PropertyName<Key>]: Trial<PropertyValue<Key, Name>> }

const grey = { r: 90, g: 90, b: 90, a: 128 }
const stops = { colors: [grey, ColorWhite], weights: [0, 100] }
const { linear, radial, sweep } = DefaultGradientColorDataValue.gradientDatas
const gradientColors = { gradientDatas: { linear: { ...linear, ...stops }, radial, sweep: { ...sweep, ...stops } } }
const picture = { name: 'Other', path: 'file:///other.png' }
const oswald = { type: 'system', value: 'Oswald-Medium', name: 'Oswald Medium' } as const
const openAlarm = {
  type: 'openApp',
  display: 'Alarm',
  value: { type: 'system', appId: 'ALARM', customAppId: '', stringResId: '' },
} as const
const tilt = { enabled: true, negative: NegativeGyroAxis, positive: { ...PositiveGyroAxis, rotation: 30 } }
/** The data field of a slot names the part that shows it. */
const link: [string, Trials<'shortText'>] = ['Complication', { linkedElementId: ['other', 'nowhere'] }]

/** Each change stays, so that the next ones have something to work with. */
const PROPERTIES: { readonly [Key in CategoryKey]: readonly [layer: string, Trials<Key>] } = {
  placement: ['Rectangle', { position: [{ x: 11, y: 12 }, 'canvas panel watch'], movement: ['sweep', 'nowhere'] }],
  dimension: [
    'Circular bar',
    {
      width: [93, 'canvas panel watch'],
      height: [77, 'canvas panel watch'],
      thickness: [13, 'canvas panel watch'],
      cap: ['butt', 'canvas panel watch'],
      scale: [{ x: 0.5, y: 0.7 }, 'canvas panel'],
      link: [false, 'panel'],
      canToggleLink: [false, 'nowhere'],
      movement: ['sweep', 'nowhere'],
    },
  ],
  rotate: [
    'Rectangle',
    {
      rotation: [33, 'canvas panel watch'],
      pivot: [{ x: 10, y: 20 }, 'canvas panel watch'],
      movement: ['sweep', 'nowhere'],
      movementDirection: ['CCW', 'nowhere'],
    },
  ],
  matrix: ['Rectangle', { matrix: [{ a: 2, b: 0, c: 0, d: 1, e: 0, f: 0 }, 'nowhere'] }],
  corner: ['RoundRect', { radius: [{ x: 3, y: 4 }, 'canvas panel watch'] }],
  color: [
    'Circular bar',
    {
      gradientColors: [gradientColors, 'canvas panel watch'],
      colorType: ['solid', 'canvas panel watch'],
      color: [grey, 'canvas panel watch'],
      backgroundOpacity: [20, 'canvas panel watch'],
      movement: ['sweep', 'nowhere'],
    },
  ],
  stroke: [
    'Rectangle',
    {
      thickness: [7, 'canvas panel watch'],
      color: [grey, 'canvas panel watch'],
      themeColorInfo: [{ applyThemeColor: true, applyThemeColorType: 1 }, 'panel'],
      colorType: ['linear', 'nowhere'],
      gradientColors: [gradientColors, 'nowhere'],
    },
  ],
  image: [
    'Image',
    {
      adjustmentColor: [{ h: 20, s: 30, l: 10, a: 50 }, 'nowhere'],
      image: [picture.path, 'canvas watch'],
      displayName: ['Other', 'nowhere'],
    },
  ],
  index: [
    'Index',
    {
      indexType: ['custom', 'panel'],
      number: [7, 'canvas panel'],
      rangeStart: [20, 'canvas panel'],
      rangeEnd: [200, 'canvas panel'],
      baseSize: [{ w: 30, h: 40 }, 'nowhere'],
    },
  ],
  animation: [
    'Image sequence',
    {
      images: [[{ ...picture, needDelete: false, frameCount: 1 }], 'canvas watch'],
      loopCount: [3, 'watch'],
      repeat: ['2', 'nowhere'],
      index: [1, 'nowhere'],
      isPlay: [true, 'nowhere'],
      layerNaming: ['Number', 'nowhere'],
    },
  ],
  trigger: [
    'Image sequence',
    {
      play: ['tap', 'panel watch'],
      delay: [50, 'panel watch'],
      repeatDelay: [true, 'panel watch'],
      hideBeforePlay: [true, 'panel watch'],
      hideAfterPlay: [true, 'watch'],
      thumbnail: [picture, 'panel watch'],
      defaultThumbnail: [picture, 'nowhere'],
      useThumbnailAsIdle: [true, 'panel'],
      autoReplay: [false, 'nowhere'],
      rewind: [false, 'nowhere'],
    },
  ],
  multimedia: [
    'Animated file',
    {
      multimedia: ['file:///other.webp', 'watch'],
      displayName: ['Other', 'nowhere'],
      frameCount: [3, 'nowhere'],
    },
  ],
  rotation: [
    'Radial indicator',
    {
      syncWith: ['SEC', 'panel watch'],
      roundCount: [2, 'panel watch'],
      subAngle: [90, 'panel watch'],
      startValue: [5, 'panel watch'],
      endValue: [30, 'panel watch'],
      direction: ['CCW', 'panel watch'],
      timezone: ['Asia/Seoul', 'panel watch'],
      movement: ['sweep', 'panel watch'],
      sweepFrequency: ['5', 'panel watch'],
      tensionStrength: [1, 'nowhere'],
      tensionFunction: ['1 1 1 1', 'nowhere'],
      tensionDuration: [0.5, 'nowhere'],
      enabled: [false, 'panel watch'],
    },
  ],
  text: ['Text', { text: ['Other', 'panel watch'] }],
  textAppearance: [
    'Text',
    {
      font: [oswald, 'canvas panel watch'],
      textSize: [31, 'canvas panel watch'],
      textAlign: ['end', 'canvas panel watch'],
      letterCase: ['uppercase', 'canvas panel watch'],
      letterSpacing: [3, 'canvas watch'],
      ellipsis: [true, 'watch'],
      style: [{ bold: true, italic: false, underline: true, strikeThrough: false }, 'canvas panel watch'],
      effect: [{ type: 'outline', color: grey, width: 3 }, 'canvas watch'],
      ttf: [oswald, 'nowhere'],
      bitmapFont: [{ ...DefaultBitmapFont, value: 'Bitmap font 2' }, 'nowhere'],
      applyBitmapFontSize: [false, 'nowhere'],
    },
  ],
  curvedText: [
    'Text',
    {
      enabled: [true, 'canvas watch'],
      width: [110, 'canvas panel watch'],
      height: [120, 'canvas panel watch'],
      startAngle: [20, 'canvas panel watch'],
      sweepAngle: [150, 'canvas panel watch'],
      direction: [{ type: 'CCW' }, 'canvas panel watch'],
      centerX: [5, 'nowhere'],
      centerY: [70, 'nowhere'],
      link: [false, 'nowhere'],
    },
  ],
  gyro: ['Text', { enabled: [true, 'watch'], xAxis: [tilt, 'watch'], yAxis: [tilt, 'watch'] }],
  action: [
    'Ellipse',
    {
      enabled: [true, 'nowhere'],
      actionType: ['openApp', 'nowhere'],
      action: [openAlarm, 'watch'],
      interaction: ['other', 'nowhere'],
    },
  ],
  digitalClockType: [
    'Time',
    {
      timezone: ['Asia/Seoul', 'panel watch'],
      hourFormat: ['24', 'panel watch'],
      leadingZero: [false, 'panel watch'],
      blinkEffect: [true, 'canvas panel watch'],
      language: [['ko_KR'], 'nowhere'],
      localCalendar: ['gregory', 'nowhere'],
    },
  ],
  // The colon's expression does the blinking.
  colon: ['Colon', { blinkEffect: [true, 'panel'] }],
  date: [
    'Date',
    {
      icuFormat: ['yyyy', 'panel'],
      timezone: ['Asia/Seoul', 'panel watch'],
      localCalendar: ['gregory', 'panel watch'],
      language: [['ko_KR'], 'watch'],
      timeSource: [{ type: 'hours', basedTimeDataSource: 'UTC_TS', hoursOffset: 3, daysOffset: 1 }, 'panel'],
    },
  ],
  range: [
    'Circular bar',
    {
      value: [20, 'canvas panel watch'],
      min: [5, 'canvas panel watch'],
      max: [80, 'canvas panel watch'],
      circularRangeStartAngle: [20, 'canvas panel watch'],
      circularRangeSweepAngle: [200, 'canvas panel watch'],
      circularDirection: ['CCW', 'canvas panel watch'],
      circularWidth: [80, 'canvas panel watch'],
      circularHeight: [70, 'canvas panel watch'],
      circularLink: [false, 'panel'],
      circularCenterX: [50, 'nowhere'],
      circularCenterY: [50, 'nowhere'],
      useWeight: [true, 'watch'],
      colors: ['#ff0000 #00ff00', 'nowhere'],
      interpolate: [true, 'nowhere'],
      linearDirection: ['left', 'nowhere'],
      movement: ['sweep', 'nowhere'],
      movementDirection: ['CCW', 'nowhere'],
    },
  ],
  progressBarType: ['Circular bar', { barType: ['linear', 'canvas panel watch'] }],
  arc: [
    'Arc',
    {
      width: [80, 'canvas panel watch'],
      height: [70, 'canvas panel watch'],
      startAngle: [20, 'canvas watch'],
      sweepAngle: [100, 'canvas panel watch'],
      direction: ['CCW', 'canvas panel watch'],
      link: [false, 'nowhere'],
      centerX: [50, 'nowhere'],
      centerY: [50, 'nowhere'],
    },
  ],
  style: ['Image', { images: [[], 'nowhere'], ttfs: [[], 'nowhere'], bitmapFonts: [[], 'nowhere'] }],
  complicationSlotPreview: [
    'Complication',
    {
      selectedComplicationType: ['icon', 'canvas panel watch'],
      defaultProvider: ['STEP_COUNT', 'panel watch'],
      isFixed: [true, 'canvas panel watch'],
      fixedProvider: ['STEP_COUNT', 'nowhere'],
      layout: ['Other', 'nowhere'],
    },
  ],
  shortText: link,
  shortTitle: link,
  longText: link,
  longTitle: link,
  icon: link,
  smallImage: link,
  largeImage: link,
  rangedValue: link,
  goalProgress: link,
  weightedElements: link,
}

let story: Awaited<ReturnType<typeof openStory>>
beforeAll(async () => {
  story = await openStory('Editor/WithRectangles', { search: 'face=kinds&selected=' })
})
afterAll(() => story.stop())

test('the face has every kind of layer', async () => {
  const types = getChildrenElements(await getScene()).map(({ type }) => type)
  expect(listKinds(() => true).filter(type => !types.includes(type))).toEqual([])
})

test.each(Object.keys(PROPERTIES) as CategoryKey[])('%s: what its properties change', async category => {
  const [layer, trials] = PROPERTIES[category]
  const scene = await getScene()
  const { id } = getChildrenElements(scene).find(({ name }) => name === layer) as Element
  await dispatch(changeCurrentElements({ elements: [id] }))
  for (const [propName, [propValue, places]] of Object.entries(trials) as [string, Trial<unknown>][]) {
    const change = setCurrentElementsProperty({ category, propName, propValue } as PropertyChange)
    if (places === 'nowhere') {
      await dispatch(change)
      continue
    }
    const before = await look(id)
    await dispatch(change)
    await vi.waitFor(async () => {
      const now = await look(id)
      const changed = (places.split(' ') as Place[]).filter(place => now[place] !== before[place])
      expect(`${propName}: ${changed.join(' ')}`).toBe(`${propName}: ${places}`)
    })
  }
})

const dispatch = (action: UnknownAction) => story.page.evaluate(it => Reflect.get(window, 'store').dispatch(it), action)
const getScene = (): Promise<Scene> =>
  story.page.evaluate(() => Reflect.get(window, 'store').getState().watchface.present.scenes[0])

async function look(id: string): Promise<Record<Place, string | undefined>> {
  const shown = await story.page.evaluate(id => {
    const panel = document.querySelector('[aria-label="Properties"]')
    const values = Array.from(panel?.querySelectorAll('input') ?? [], ({ value, checked }) => [value, checked])
    return { canvas: document.getElementById(id)?.outerHTML, panel: [panel?.innerHTML, ...values].join() }
  }, id)
  const scene = await getScene()
  const child = scene.child.filter(one => one.id === id)
  const { xml } = await convertXml(createTestServices(), { ...testFace, scene: { ...scene, child } })
  // Each conversion gives the groups that it makes other ids.
  return { ...shown, watch: xml.replaceAll(/[\da-f]{8}(_[\da-f]{4}){3}_[\da-f]{12}/g, '') }
}
