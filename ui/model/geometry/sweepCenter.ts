import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import { toFixedNumber } from '../../../share/util/math'
import { getGradientDatas } from '../elements/derivedAccessors'
import { setValue } from '../elements/elementProperties'
import { getPlacement } from './elementMatrices'
import { getRing, isCurvedText } from './rings'

/** Keeps a sweep gradient around the middle of its ring, whose box can be cut to the visible arc. */
export function updateSweepCenterPos(element: Element): void {
  const gradients = getGradientDatas(element.categories.color)
  if (gradients) {
    setValue(gradients.sweep.centerPos, getSweepCenter(element))
  }
}

/** The middle of the element's ring, in per cent of its box. */
function getSweepCenter(element: Element): Point {
  // No gradient is drawn in a text.
  const ring = isCurvedText(element) ? undefined : getRing(element)
  const { width, height } = getPlacement(element)
  // A box without extent has no centre in per cent.
  return ring && width && height
    ? { x: toFixedNumber((ring.centerX.value / width) * 100), y: toFixedNumber((ring.centerY.value / height) * 100) }
    : { x: 50, y: 50 }
}
