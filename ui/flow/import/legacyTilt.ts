/*
 * Writes the effect of a tilt into the gyro settings of the element around a gyro tag. A reader
 * starts from `newTilt`, fills in its values and hands them to `setTilt`; `canTilt` tells whether
 * element and tag fit.
 */
import type { Element } from '../../../share/types/element'
import type { GyroTilt } from '../../../share/types/propertyValues'
import { getOwn } from '../../../share/util/objects'
import { NegativeGyroAxis, PositiveGyroAxis } from '../../model/templates/properties'
import type { Tag } from './legacyImport'

/** The effect of a tilt to either side. The opacity counts from the element's own. */
export type Tilt = { negative: GyroTilt; positive: GyroTilt }

const AXES: Readonly<Record<string, readonly ('xAxis' | 'yAxis')[]>> = {
  gyroX: ['xAxis'],
  gyroY: ['yAxis'],
  gyroXY: ['xAxis', 'yAxis'],
}

export const canTilt = ({ node, element }: Tag): boolean =>
  element.categories.gyro !== undefined && getOwn(AXES, node.tagName) !== undefined

/**
 * Copies, so that changing a tilt leaves the templates alone. An opacity of 0 means no difference
 * from the element's own.
 */
export const newTilt = (): Tilt => ({
  negative: { ...NegativeGyroAxis, opacity: 0 },
  positive: { ...PositiveGyroAxis, opacity: 0 },
})

/**
 * Each axis of the tag gets the same two effects. The element's colour must be set by now, as the
 * opacity is worked out from its alpha.
 */
export function setTilt({ node, element }: Tag, { negative, positive }: Tilt): void {
  const { gyro } = element.categories
  if (!gyro) {
    return
  }
  gyro.isExpanded = true
  gyro.properties.enabled.value = true
  const addOpacity = (tilt: GyroTilt) => ({ ...tilt, opacity: getOpacity(element, tilt.opacity) })
  for (const axis of getOwn(AXES, node.tagName) ?? []) {
    gyro.properties[axis].value = { enabled: true, negative: addOpacity(negative), positive: addOpacity(positive) }
  }
}

/** Per cent. */
function getOpacity(element: Element, difference: number): number {
  // An alpha of 51 is 20 per cent: a difference of 30 gives 50, and one of 90 stops at 100.
  // Without a colour the element counts as opaque.
  const alpha = element.categories.color?.properties.color.value.a ?? 255
  return Math.round(Math.min((alpha / 255) * 100 + difference, 100))
}
