import type { Element } from '../../../share/types/element'
import type { GyroTilt } from '../../../share/types/propertyValues'
import { getGyroProperty } from '../../model/elements/elementAccessors'
import type { ConversionContext } from '../context'
import type { AttributeName } from '../vocabulary'
import { createElement, prepend, setAttributes, type XmlElement } from '../xml'
import { setPartAttributes } from './partAttributes'

/** Makes the part follow the tilt of the watch. A clock can't by itself, so a group around it comes back. */
export function addGyro(context: ConversionContext, part: XmlElement, element: Element): XmlElement {
  const isClock = part.tagName === 'AnalogClock' || part.tagName === 'DigitalClock'
  return isClock ? wrapClockGyro(context, part, element) : convertGyro(part, element)
}

function wrapClockGyro(context: ConversionContext, clock: XmlElement, element: Element): XmlElement {
  const group = createElement('Group')
  // The clock has its tint already.
  setPartAttributes(context, group, element, { themeColor: false })
  convertGyro(group, element)
  // The tilt stretches the group, in which a turned clock would be askew.
  clock.attributes.delete('angle')
  setAttributes(clock, { x: 0, y: 0 })
  group.appendChild(clock)
  return group
}

type Target = Exclude<keyof GyroTilt, 'range'>
/** The settings of a tilt, with the value that changes nothing and the attribute for which each is written. */
const TARGETS: readonly [target: Target, neutral: 0 | 100, attribute: AttributeName, scale?: string][] = [
  ['dimensionWidth', 100, 'scaleX'],
  ['dimensionHeight', 100, 'scaleY'],
  ['displacementX', 0, 'x'],
  ['displacementY', 0, 'y'],
  ['rotation', 0, 'angle'],
  ['opacity', 100, 'alpha', ' * 255'],
]

function convertGyro(part: XmlElement, element: Element): XmlElement {
  const gyro = createElement('Gyro')
  const sides = (['x', 'y'] as const).flatMap(axis => {
    const property = getGyroProperty(element, axis)?.value
    const source = `[ACCELEROMETER_ANGLE_${axis.toUpperCase()}]`
    return property ? [makeSide(property.positive, source), makeSide(property.negative, source)] : []
  })
  for (const [target, neutral, attribute, scale = ''] of TARGETS) {
    if (sides.every(({ tilt }) => tilt[target] === neutral)) {
      continue
    }
    const terms = sides.map(({ tilt, factor }) => {
      // Faces of the earlier designer have sides without a range. The watch must not divide by zero.
      if (tilt.range === 0) {
        return '0'
      }
      const change = neutral === 0 ? tilt[target] : `(${neutral} - ${tilt[target]})`
      return `(${change}/${tilt.range})${factor}`
    })
    setAttributes(gyro, { [attribute]: neutral === 0 ? terms.join(' + ') : writeShares(terms, neutral) + scale })
  }
  prepend(part, gyro)
  return part
}

/** Each side acts alone: beyond level, its range holds the tilt at 0. */
function makeSide(tilt: GyroTilt, source: string) {
  const bounds = tilt.range < 0 ? `${tilt.range}, 0` : `0, ${tilt.range}`
  return { tilt, factor: `* clamp(${source}, ${bounds})` }
}

/** The shares that both axes leave of the whole, multiplied. */
function writeShares([xp, xn, yp, yn]: readonly string[], whole: number): string {
  return `((${whole} - ${xp} - ${xn})/100 * (${whole} - ${yp} - ${yn})/100)`
}
