/*
 * Checks what is written when a part follows the tilt of the watch and when its picture is
 * trimmed. The first test puts the expected expressions together from small templates and compares
 * them with the serialized result of addGyro. The second compares attributes worked out from the
 * picture's size, offset and scale.
 */
import { expect, test } from 'vitest'
import { RectElement } from '../../model/templates/elementTemplates'
import { make } from '../../model/testScene'
import { createTestContext } from '../testContext'
import type { Tag } from '../vocabulary'
import { createElement, serialize } from '../xml'
import { addGyro } from './gyro'
import { getTrimmedAttributes } from './trimGeometry'

const context = createTestContext()

/**
 * The changes go to the positive side of the x axis alone, so the other three sides contribute
 * neutral terms.
 */
function tilt(tag: Tag, changes: object): string {
  const element = make('tilted', RectElement, [10, 20, 30, 40])
  Object.assign(element.categories.gyro?.properties.xAxis.value.positive ?? {}, changes)
  return serialize(addGyro(context, createElement(tag, { x: 10 }), element))
}

test('a tilt moves, scales and fades a part, and a clock through a group around it', () => {
  const factors = ['X], 0, 90', 'X], -90, 0', 'Y], 0, 90', 'Y], -90, 0'].map(
    bounds => `* clamp([ACCELEROMETER_ANGLE_${bounds})`,
  )
  // The terms run X positive, X negative, Y positive, Y negative, so odd indexes divide by -90,
  // the range of a negative side.
  const write = (values: string[]) =>
    values.map((value, index) => `(${value}/${index % 2 ? -90 : 90})${factors[index]}`)
  const moved = write(['20', '0', '0', '0']).join(' + ')
  const [xp, xn, yp, yn] = write(['(100 - 40)', '(100 - 100)', '(100 - 100)', '(100 - 100)'])
  const faded = `((100 - ${xp} - ${xn})/100 * (100 - ${yp} - ${yn})/100)`
  expect(tilt('PartDraw', {})).toBe('<PartDraw x="10"><Gyro/></PartDraw>')
  expect(tilt('PartDraw', { displacementX: 20, dimensionWidth: 40, opacity: 40 })).toBe(
    `<PartDraw x="10"><Gyro scaleX="${faded}" x="${moved}" alpha="${faded} * 255"/></PartDraw>`,
  )
  // A range of 0 turns the first term into a plain 0, while the next one still divides by -90.
  expect(tilt('PartDraw', { range: 0, displacementX: 20 })).toContain('<Gyro x="0 + (0/-90)')
  expect(tilt('AnalogClock', {})).toBe(
    '<Group x="10" y="20" width="30" height="40" name="tilted_tilt"><Gyro/><AnalogClock x="0" y="0"/></Group>',
  )
  // The angle has to move from the clock to the group, and the clock then sits at 0, 0.
  const turned = make('turned', RectElement, [10, 20, 30, 40])
  Object.assign(turned.categories.rotate?.properties.rotation ?? {}, { value: 45 })
  expect(serialize(addGyro(context, createElement('DigitalClock', { angle: 45 }), turned))).toBe(
    '<Group angle="45" x="10" y="20" width="30" height="40" name="turned_turn"><Gyro/><DigitalClock x="0" y="0"/></Group>',
  )
})

test('what is left of a trimmed picture stays where it was', () => {
  const geometry = { x: 100, y: 100, width: 200, height: 200, angle: 0, pivotX: 50, pivotY: 50 }
  const scaled = { srcPath: '', width: 300, height: 400, trimOffsetLeft: -60, scaleX: 0.5, scaleY: 0.5 }
  // At half scale the picture is 150 wide and starts 30 further right. The pivot stays at 200 on
  // the face, which is 70 of 150.
  expect(getTrimmedAttributes(geometry, scaled)).toEqual({ x: 130, width: 150, pivotX: 0.4666667 })
  // Pixels that make no difference on the watch don't count.
  const narrow = { srcPath: '', width: 400, height: 390, trimOffsetLeft: -1, scaleX: 0.5, scaleY: 0.5 }
  // The height shrinks to 195 and the pivot stays 100 down, so 100 / 195. toEqual treats the
  // undefined y as absent.
  expect(getTrimmedAttributes(geometry, narrow)).toEqual({ y: undefined, height: 195, pivotY: 0.5128205 })
  const line = { srcPath: '', width: 2, trimOffsetLeft: -500, scaleX: 0.2 }
  // A width of 2 * 0.2 is raised to 1 pixel. The offset of 100 puts the line right on the pivot,
  // hence 0.
  expect(getTrimmedAttributes(geometry, line)).toEqual({ x: 200, width: 1, pivotX: 0 })
})
