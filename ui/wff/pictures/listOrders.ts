import type { Element } from '../../../share/types/element'
import {
  isElementComplicationSlot,
  isElementGroup,
  isElementImage,
  isElementMultimedia,
} from '../../model/elements/elementTypes'
import { getStoredExpression } from '../../model/elements/expressions'
import type { ConversionContext } from '../context'
import { getClockLooks, getLooks, getTapMedia, isClockOfFormat, type Look } from '../looks'
import { nameFailure } from '../nameFailure'
import { getAddedElements } from '../slots/slotLayouts'
import { orderPicture, orderThumbnail, orderWholePicture, type PictureOrder } from './pictureOrders'

/** An order for every picture that the converters of the scene will ask for. */
export function listOrders(context: ConversionContext, container: Element): PictureOrder[] {
  const children = isElementComplicationSlot(container) ? getAddedElements(container) : (container.child ?? [])
  if (isClockOfFormat(container)) {
    const { looks } = getClockLooks(context, container)
    return children.flatMap(hand =>
      looks.flatMap(pictures => listPicture(context, hand, { resource: pictures.get(hand.id) ?? '' })),
    )
  }
  return children.flatMap(child => {
    if (isElementGroup(child)) {
      return listOrders(context, child)
    }
    const looks = nameFailure(child, () => getLooks(context, child))
    return (child.id === container.clipper ? [looks[0]] : looks).flatMap(look => listPicture(context, child, look))
  })
}

function listPicture(context: ConversionContext, element: Element, { resource, defaultThumbnail }: Look) {
  if (isElementMultimedia(element)) {
    const others = getTapMedia(element, 'changeMultimedia') ?? []
    return [
      ...(resource ? [orderThumbnail(element, resource, defaultThumbnail)] : []),
      ...others.flatMap(({ path, defaultThumbnail: known }) => (known ? [orderThumbnail(element, path, known)] : [])),
    ]
  }
  if (!isElementImage(element) || getStoredExpression(element, 'image', 'image')) {
    return []
  }
  // A tap can bring pictures also where the element has none of its own.
  const others = getTapMedia(element, 'changeImage')
  const paths = [resource, ...(others ?? []).map(({ path }) => path)].filter(Boolean)
  return paths.map(path => (others ? orderWholePicture(element, path) : orderPicture(context, element, path)))
}
