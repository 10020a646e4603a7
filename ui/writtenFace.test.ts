import { expect, test } from 'vitest'
import type { DataSources } from '../share/types/dataSources'
import type { Element } from '../share/types/element'
import { newDataSources } from './data/dataSources'
import { getTotalTimeInfo } from './data/time/totalTimeInfo'
import { getOpacity, getOwnColor } from './face/values/colors'
import { isConditionMet } from './face/values/conditions'
import { getHandAngle, getTick } from './face/values/hands'
import { getShownPlacement, NO_STRETCH } from './face/values/placement'
import { createNewDigitalClockElement } from './model/creation/textMakers'
import { canFollowData } from './model/elements/categoryTables'
import { isElementAnalogHandInAnalogClock } from './model/elements/elementTypes'
import { handleUpdateExpression } from './model/elements/expressions'
import { RotationSources } from './model/elements/rotationSources'
import {
  AnalogClockElement,
  AnalogHandElementCustom,
  AnalogHandElementHour,
  AnalogHandElementMin,
  EllipseElement,
  ImageElement,
  TextElement,
} from './model/templates/elementTemplates'
import { LinearProgressBarElement } from './model/templates/progressBarTemplates'
import { DefaultBitmapFont, DefaultFont } from './model/templates/properties'
import { make, makeGroup, makeRandom, makeTestScene, pick } from './model/testScene'
import { convertXml } from './wff/convertXml'
import {
  type Around,
  type Box,
  getBoxMatrix,
  NOTHING_AROUND,
  readFace,
  type SeenLayer,
  tint,
  toSeenLayers,
} from './wff/standInWatch'
import { createTestServices, testFace } from './wff/testContext'

/** The layers that canvas and run preview show. */
function preview(element: Element, around: Around, moment: DataSources, isAlwaysOn: boolean): SeenLayer[] {
  const isVisible = isAlwaysOn ? element.visibleOnAOD : element.visible
  if (!isVisible || !isConditionMet(element.conditionalLine, moment)) {
    return []
  }
  const { position, width, height, rotation, pivot, scale } = getShownPlacement(element, NO_STRETCH, moment)
  const turn = element.categories.rotation?.properties
  const box: Box = {
    ...{ ...position, width, height, pivotX: pivot.x / 100, pivotY: pivot.y / 100, scaleX: scale.x, scaleY: scale.y },
    angle: rotation + (turn ? getHandAngle(turn, getTick(turn, moment)) : 0),
  }
  const { r, g, b } = getOwnColor(element)
  const inner = {
    ...tint(around, [r / 255, g / 255, b / 255, getOpacity(element, moment)]),
    matrix: getBoxMatrix(around, box),
  }
  return element.child
    ? element.child.flatMap(child => preview(child, inner, moment, isAlwaysOn))
    : toSeenLayers(element.name, inner, box)
}

const EXPRESSIONS = ['[SEC]*2', '[MIN]-30', '[SEC] > 30 ? 10 : -20', '([BATT_PER]-50)/2']
const BOUND = [
  { category: 'placement', propName: 'position', detailPropName: 'x' },
  { category: 'placement', propName: 'position', detailPropName: 'y' },
  { category: 'dimension', propName: 'width' },
  { category: 'dimension', propName: 'height' },
  { category: 'rotate', propName: 'rotation' },
  { category: 'color', propName: 'color' },
] as const

/** Layers of all kinds that have a box and a colour, in groups, with all that can change them. */
function makeFace(random: () => number): Element[] {
  let count = 0
  const number = (from: number, to: number) => Math.round(from + random() * (to - from))
  const chance = (share: number) => random() < share
  const set = (property: object | undefined, value: unknown) => Object.assign(property ?? {}, { value })

  function change(layer: Element): Element {
    const { rotate, color, rotation, gyro } = layer.categories
    set(rotate?.properties.rotation, chance(0.4) ? number(-180, 180) : 0)
    set(rotate?.properties.pivot, { x: number(0, 100), y: 50 })
    set(color?.properties.color, { r: pick([255, 90], random), g: 255, b: 255, a: pick([255, 153], random) })
    for (const place of BOUND) {
      // A hand that follows the time has no tag for its angle, and a group whose size changes stretches what is in it.
      const isLeftOut = place.category === 'dimension' ? layer.child : rotation && place.category === 'rotate'
      if (chance(0.15) && !isLeftOut && canFollowData(layer, place.category)) {
        handleUpdateExpression(layer, { id: '', ...place, value: pick(EXPRESSIONS, random) })
      }
    }
    if (gyro && !isElementAnalogHandInAnalogClock(layer.type) && !color?.properties.color.expression && chance(0.2)) {
      gyro.properties.enabled.value = true
      Object.assign(gyro.properties.xAxis.value.positive, { displacementX: number(-30, 30), rotation: 40, opacity: 50 })
      Object.assign(gyro.properties.yAxis.value.negative, { displacementY: number(-30, 30), range: -45 })
    }
    if (chance(0.3)) {
      const batteryItems = [{ id: '', barId: '', start: number(0, 50), end: number(51, 100) }]
      Object.assign(layer.conditionalLine, { activatedCondition: 'Battery', batteryItems })
    }
    return Object.assign(layer, { visible: chance(0.8), visibleOnAOD: chance(0.8) })
  }

  function makeLayer(depth: number): Element {
    const id = `l${count++}`
    const box: [number, number, number, number] = [number(0, 200), number(0, 200), number(5, 90), number(5, 90)]
    if (depth > 0 && chance(0.3)) {
      return change(makeGroup(id, box, [makeLayer(depth - 1), makeLayer(depth - 1), makeLayer(depth - 1)]))
    }
    if (chance(0.1)) {
      // A watch's own clock has no name, and shows no lines: then the clock is made of texts.
      const isUnderlined = chance(0.5)
      const fonts = { ttf: DefaultFont, bitmap: DefaultBitmapFont }
      const clock = createNewDigitalClockElement([isUnderlined ? 'hms' : 'hm'], fonts)
      set(clock.categories.textAppearance?.properties.style, { underline: isUnderlined })
      return change(make(id, clock, box, { name: isUnderlined ? 'PartText' : 'DigitalClock' }))
    }
    if (chance(0.1)) {
      const hands = [AnalogHandElementHour, AnalogHandElementMin].map((hand, index) =>
        fillIn(make(`${id}${index}`, hand, box), index),
      )
      return change(make(id, AnalogClockElement, box, { child: hands }))
    }
    const template = pick(
      [EllipseElement, ImageElement, AnalogHandElementCustom, TextElement, LinearProgressBarElement],
      random,
    )
    return fillIn(make(id, template, box), pick([0, 1, 2], random))
  }

  /** Gives the layer its picture. A hand follows the hours, the minutes or the seconds. */
  function fillIn(layer: Element, source: number): Element {
    const { image, rotation, curvedText } = layer.categories
    set(curvedText?.properties.enabled, chance(0.5))
    set(image?.properties.image, `${layer.id}.png`)
    const { source: syncWith, ...turn } = Object.values(RotationSources)[source] ?? {}
    const subAngle = isElementAnalogHandInAnalogClock(layer.type) ? 0 : pick([0, 90], random)
    for (const [name, value] of Object.entries({ enabled: true, syncWith, ...turn, subAngle })) {
      set(rotation?.properties[name as 'subAngle'], value)
    }
    return change(layer)
  }
  return Array.from({ length: 6 }, () => makeLayer(2))
}

test('a watch shows every layer where, when and in the colour that the preview does', async () => {
  for (let seed = 1; seed <= 60; seed++) {
    const random = makeRandom(seed)
    const scene = makeTestScene(makeFace(random))
    const { xml } = await convertXml(createTestServices(), { ...testFace, scene })
    const date = new Date(2026, 4, 28, random() * 24, random() * 60, random() * 60)
    const moment = newDataSources({
      ...getTotalTimeInfo(date, { locale: 'en-US' }),
      BATT_PER: Math.round(random() * 100),
      ACC_A_X: Math.round(random() * 180 - 90),
      ACC_A_Y: Math.round(random() * 180 - 90),
    })
    for (const isAlwaysOn of [false, true]) {
      const written = readFace(xml, moment, isAlwaysOn)
      const shown = scene.child.flatMap(layer => preview(layer, NOTHING_AROUND, moment, isAlwaysOn))
      const [names, expected] = [written, shown].map(layers => layers.map(({ name }) => name))
      expect(names, `seed ${seed}`).toEqual(expected)
      for (const [index, { name, values }] of written.entries()) {
        const far = values.filter((value, at) => Math.abs(value - (shown[index]?.values[at] ?? 0)) > 0.02)
        expect(far, `seed ${seed}, layer ${name}`).toEqual([])
      }
    }
  }
})
