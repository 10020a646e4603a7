import type { AdjustmentColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import type { Size } from '../../../share/types/geometry'
import { DefaultAdjustmentColor, isEqualHsla } from '../../../share/util/colors'
import { getIndexNumber, getIndexRangeEnd, getIndexRangeStart } from '../../model/elements/elementAccessors'
import { isElementIndex } from '../../model/elements/elementTypes'
import { getStoredExpression } from '../../model/elements/expressions'
import { getPlacement } from '../../model/geometry/elementMatrices'
import type { ConversionContext, ReadyPicture } from '../context'
import { getRingAngles, getRingSize } from './indexRings'

/** The steps that a picture takes before the document can name it, in this order. */
export type PictureOrder = {
  path: string
  /** Takes the first frame of an animation, unless there is a picture of it already. */
  firstFrame?: { size: Size; known: string }
  /** Repeats a tick around the face. */
  ring?: { size: Size; angles: readonly number[] }
  /** Cuts off the empty border. The size is the one at which the picture is shown. */
  trim?: Size
  adjustment?: AdjustmentColor
}

/** Two orders for the same picture have the same key. */
export const getOrderKey = (order: PictureOrder): string => JSON.stringify(order)

/** Every picture of a conversion is ready when the converters start. A dry one has none made and names the sources. */
export function getPicture(context: ConversionContext, order: PictureOrder): ReadyPicture {
  const source = order.firstFrame?.known ?? order.path
  return context.pictures.get(getOrderKey(order)) ?? { path: context.missingFiles.has(source) ? '' : source }
}

/** Orders a picture that the element shows in its own box. */
export function orderPicture(context: ConversionContext, element: Element, path: string): PictureOrder {
  const { width, height } = getPlacement(element)
  return {
    path,
    ...(isElementIndex(element) && { ring: getRing(context, element) }),
    ...(hasFixedBox(element) && { trim: { w: width, h: height } }),
    ...getAdjustment(element),
  }
}

/** Orders one of the pictures through which a tap goes. They have to share one box, so none is trimmed. */
export function orderWholePicture(element: Element, path: string): PictureOrder {
  return { path, ...getAdjustment(element) }
}

/** Orders the picture that stands for an animated file. */
export function orderThumbnail(element: Element, path: string, known = ''): PictureOrder {
  const { width, height } = getPlacement(element)
  return { path, firstFrame: { size: { w: width, h: height }, known } }
}

function getAdjustment({ categories }: Element): Pick<PictureOrder, 'adjustment'> {
  const adjustment = categories.image?.properties.adjustmentColor?.value
  return adjustment && !isEqualHsla(adjustment, DefaultAdjustmentColor) ? { adjustment } : {}
}

/** Expressions count from the full size of a box, which therefore isn't trimmed. */
const hasFixedBox = (element: Element): boolean =>
  !getStoredExpression(element, 'dimension', 'width') &&
  !getStoredExpression(element, 'dimension', 'height') &&
  !getStoredExpression(element, 'placement', 'position', 'x') &&
  !getStoredExpression(element, 'placement', 'position', 'y')

function getRing({ root }: ConversionContext, element: Element): PictureOrder['ring'] {
  const face = { w: Number(root.getAttribute('width')), h: Number(root.getAttribute('height')) }
  return {
    size: getRingSize(element.categories.index?.properties.baseSize?.value, face),
    angles: getRingAngles(getIndexRangeStart(element), getIndexRangeEnd(element), getIndexNumber(element)),
  }
}
