import { expect, test } from 'vitest'
import type { Element, Scene } from '../../../share/types/element'
import { calibrateAngle, getEndAngle, getPointOnArc } from '../../../share/util/angles'
import {
  applyCircularProgressBarPreset,
  applyCurvedTextPreset,
  updateArcDimensionProperty,
  updateCircularProgressBarDimensionProperty,
  updateCircularProgressBarThickness,
} from '../edits/circularEdits'
import { updateElementPropertyValue } from '../edits/propertyUpdates'
import { ArcElement, TextElement } from '../templates/elementTemplates'
import { CircularProgressBarElement } from '../templates/progressBarTemplates'
import { change, editScene, make, makeGroup, makeTestScene } from '../testScene'
import { getElement } from '../tree/sceneLookup'
import { getPlacement } from './elementMatrices'
import { getBandBound } from './ellipseBand'
import { getOutBound } from './geometry'
import { getRing, isCurvedText } from './rings'

const curved = make('text', TextElement, [0, 0, 100, 100])
if (curved.categories.curvedText) {
  curved.categories.curvedText.properties.enabled.value = true
}
const scene = makeTestScene([
  makeGroup('group', [10, 10, 100, 100], [make('arc', ArcElement, [0, 0, 100, 100])]),
  make('bar', CircularProgressBarElement, [0, 0, 100, 100]),
  curved,
])

const getShape = (root: Scene, id: string) => {
  const element = getElement(root, id)
  const { position, width, height, pivot } = getPlacement(element)
  const ring = getRing(element)
  return {
    box: [position.x, position.y, width, height],
    ring: [ring?.centerX.value, ring?.centerY.value, ring?.width.value, ring?.height.value],
    pivot: [pivot.x, pivot.y],
  }
}

test('the box of a band holds every point of it and no more', () => {
  for (const [startAngle, sweep, clockwise] of [
    [0, 90, true],
    [33, 200, true],
    [33, 200, false],
    [350, 20.5, true],
    [91, 1, false],
    [200, 360, false],
  ] as const) {
    const start = calibrateAngle(startAngle)
    const end = getEndAngle(start, sweep, clockwise)
    const run = clockwise ? { from: start, to: end } : { from: end, to: start }
    const points = Array.from({ length: 3601 }, (_, at) => start + ((clockwise ? 1 : -1) * sweep * at) / 3600).flatMap(
      angle => [getPointOnArc(10, 20, 60, 40, angle), getPointOnArc(10, 20, 45, 25, angle)],
    )
    const { minX, minY, w, h } = getOutBound(points)
    const bound = getBandBound({ centerX: 10, centerY: 20, radiusX: 60, radiusY: 40 }, 15, run)
    const differences = [bound.x - minX, bound.y - minY, bound.width - w, bound.height - h]
    expect(Math.max(...differences.map(Math.abs))).toBeLessThan(0.1)
  }
})

test('the box, the pivot and the containers follow the visible part of an arc', () => {
  const quarter = editScene(scene, draft => updateElementPropertyValue(draft, 'arc', 'arc', 'sweepAngle', 90))
  expect(getShape(quarter, 'arc')).toEqual({ box: [0, 0, 50, 50], ring: [0, 50, 100, 100], pivot: [0, 100] })
  expect(getShape(quarter, 'group').box).toEqual([10, 10, 50, 50])

  const wide = editScene(scene, draft => updateElementPropertyValue(draft, 'arc', 'dimension', 'width', 150))
  expect(getShape(wide, 'arc')).toMatchObject({ box: [0, 0, 150, 100], ring: [75, 50, 150, 100] })

  const nothing = editScene(scene, draft => updateElementPropertyValue(draft, 'arc', 'arc', 'sweepAngle', 0))
  expect(getShape(nothing, 'arc')).toMatchObject({ box: [0, 0, 0, 10], pivot: [50, 500] })
})

test('an arc keeps a full circle when its group is scaled, and the group as much room as its band needs', () => {
  const setWidth = (width: number) =>
    editScene(scene, draft => updateElementPropertyValue(draft, 'group', 'dimension', 'width', width))
  expect(getShape(setWidth(200), 'arc')).toEqual({
    box: [0, 0, 200, 100],
    ring: [100, 50, 200, 100],
    pivot: [50, 50],
  })
  expect(getShape(setWidth(5), 'group').box).toEqual([10, 10, 20, 100])
})

test('an ellipse stays large enough for its band, and a band thin enough for its ellipse', () => {
  const edited = editScene(scene, draft => {
    updateElementPropertyValue(draft, 'bar', 'range', 'circularHeight', 50)
    updateCircularProgressBarDimensionProperty(draft, change('bar', 'range', 'circularWidth', 20))
    updateElementPropertyValue(draft, 'arc', 'arc', 'link', false)
    updateArcDimensionProperty(draft, change('arc', 'arc', 'height', 5))
  })
  expect(getShape(edited, 'bar').ring.slice(2)).toEqual([40, 20])
  expect(getShape(edited, 'arc').ring.slice(2)).toEqual([100, 20])

  const thick = editScene(edited, draft =>
    updateCircularProgressBarThickness(draft, change('bar', 'dimension', 'thickness', 80)),
  )
  expect(getElement(thick, 'bar').categories.dimension?.properties.thickness?.value).toBe(10)
})

test('presets set the angles and fit the box', () => {
  const edited = editScene(scene, draft => {
    updateElementPropertyValue(draft, 'bar', 'range', 'circularDirection', 'CCW')
    applyCircularProgressBarPreset(draft, 'bar', 'topLeft')
    applyCurvedTextPreset(draft, 'text', 'bottom')
    applyCurvedTextPreset(draft, 'arc', 'bottom')
  })
  const ring = getRing(getElement(edited, 'bar'))
  expect([ring?.startAngle.value, ring?.sweepAngle.value]).toEqual([360, 90])
  expect(getShape(edited, 'bar').box).toEqual([0, 0, 50, 50])
  const text: Element = getElement(edited, 'text')
  expect([isCurvedText(text), getRing(text)?.clockwise, getRing(text)?.startAngle.value]).toEqual([true, false, 270])
  expect(getElement(edited, 'arc')).toEqual(getElement(scene, 'arc'))
})
