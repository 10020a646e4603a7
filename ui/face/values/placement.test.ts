import { expect, test } from 'vitest'
import type { GyroTilt } from '../../../share/types/propertyValues'
import { newDataSources } from '../../data/dataSources'
import { handleUpdateExpression } from '../../model/elements/expressions'
import { GyroCategory } from '../../model/templates/behaviorCategories'
import { make } from '../../model/testScene'
import { addStretch, getShownPlacement, NO_STRETCH, toTransform } from './placement'
import { getTilt } from './tilt'

const moment = newDataSources({ SEC: 45 })

test('what lies in a container grows and moves with it, and an expression adds to what is stored', () => {
  const group = make('group', undefined, [0, 0, 90, 50])
  handleUpdateExpression(group, { id: '', category: 'dimension', propName: 'width', value: '[SEC]' })
  const stretch = addStretch(NO_STRETCH, group.categories.dimension)
  const child = make('child', undefined, [20, 10, 40, 30])
  handleUpdateExpression(child, { id: '', category: 'rotate', propName: 'rotation', value: '30 + 360' })

  expect(getShownPlacement(child, stretch, moment)).toMatchObject({
    position: { x: 30, y: 10 },
    width: 60,
    height: 30,
    rotation: 390,
  })
  const stored = getShownPlacement(child, stretch)
  expect(stored).toMatchObject({ position: { x: 20, y: 10 }, width: 40, rotation: 0 })
  expect(toTransform({ ...stored, rotation: 370 })).toContain('rotate(10deg)')

  handleUpdateExpression(child, { id: '', category: 'dimension', propName: 'height', value: '[SEC] - 90' })
  expect(getShownPlacement(child, stretch, moment)).toMatchObject({ width: 60, height: 0 })

  const empty = make('empty', undefined, [0, 0, 0, 0])
  handleUpdateExpression(empty, { id: '', category: 'dimension', propName: 'width', value: '[SEC]' })
  expect(addStretch(NO_STRETCH, empty.categories.dimension)).toBe(NO_STRETCH)
})

test.each<[type: 'rotation' | 'dimensionWidth', side: Partial<GyroTilt>, tilt: number, value: number]>([
  ['rotation', { range: -90, rotation: -45 }, -45, -22.5],
  ['rotation', { range: -90, rotation: -45 }, -120, -45],
  ['rotation', { range: 0, rotation: -45 }, -1, -45],
  ['dimensionWidth', { range: 90, dimensionWidth: 200 }, 45, 1.5],
])('a tilt changes the %s with %j by its share at %d degrees', (type, side, angle, value) => {
  const gyro = structuredClone(GyroCategory)
  gyro.properties.enabled.value = true
  Object.assign(gyro.properties.xAxis.value[angle < 0 ? 'negative' : 'positive'], side)
  expect(getTilt(gyro, type, newDataSources({ ACC_A_X: angle })).value).toBe(value)
})
