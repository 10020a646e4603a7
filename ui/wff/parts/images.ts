/*
 * Writes picture parts and holds the steps that other picture elements, such as hands, share.
 * createPicturePart comes first and gives the part, the element to put into the document and the
 * geometry used. showPicture then finds the picture and fits the part's box to it, and createImage
 * refers to the file. An empty path means that there is no picture, and the caller then writes no
 * part.
 */
import type { Element } from '../../../share/types/element'
import type { ConversionContext, Converter } from '../context'
import { createColorExpression, getExpression } from '../expressions/transforms'
import { getTapMedia, type Look } from '../looks'
import { getPicture, orderPicture, orderWholePicture } from '../pictures/pictureOrders'
import { addReferencedResource, pathToResourceId } from '../resources'
import { createElement, setAttributes, type XmlElement } from '../xml'
import { createGroupForTintColor } from './groups'
import { getGeometry, LOGICAL_ATTR, type PartGeometry, setPartAttributes } from './partAttributes'
import { convertStyledElement } from './styledElements'
import { getTrimmedAttributes } from './trimGeometry'
import { createFilterColor } from './visibility'

/** A picture, or a tick that is repeated around the face. */
export const convertImage: Converter = (context, element, { isClipper }) =>
  convertStyledElement(context, element, isClipper, createImagePart)

function createImagePart(context: ConversionContext, element: Element, { resource }: Look, isLogical: boolean) {
  const { part, outer, geometry } = createPicturePart(context, element, 'PartImage', isLogical)
  const others = getTapMedia(element, 'changeImage')
  // The element's own picture comes first, then those that a tap changes to.
  const paths = others ? listTapPictures(context, element, [resource, ...others.map(({ path }) => path)]) : []
  const expression = getExpression(context, element, 'image', 'image')
  // Tap pictures win over an expression, and an expression over the single picture. If none of the
  // tap pictures can be found, the next choice applies.
  if (paths.length > 0) {
    const images = part.appendChild(createElement('Images', { change: 'TAP' }))
    for (const path of paths) {
      images.appendChild(createImage(context, path))
    }
    return outer
  }
  if (expression) {
    part.appendChild(createElement('Image', { resource: expression }))
    return outer
  }
  const path = showPicture(context, part, element, resource, geometry)
  if (!path) {
    return undefined
  }
  part.appendChild(createImage(context, path))
  return outer
}

/**
 * Whole pictures are ordered here, as they all share one box that can't be fitted to a single
 * trimmed one. Those without a path are dropped, and the rest still take turns.
 */
const listTapPictures = (context: ConversionContext, element: Element, paths: readonly string[]): string[] =>
  paths.map(path => getPicture(context, orderWholePicture(element, path)).path).filter(Boolean)

/** The part's box shrinks to the trimmed picture. Gives the picture's path, empty where there is none to show. */
export function showPicture(
  context: ConversionContext,
  part: XmlElement,
  element: Element,
  resource: string,
  geometry: PartGeometry,
): string {
  const { path, trimmed } = getPicture(context, orderPicture(context, element, resource))
  if (!path) {
    context.leftOut.push(`"${element.name}", which has no picture`)
  } else if (trimmed) {
    // This overrides the box set by setPartAttributes, so the part must have its attributes
    // before.
    setAttributes(part, getTrimmedAttributes(geometry, trimmed))
  }
  return path
}

export function createImage(context: ConversionContext, path: string): XmlElement {
  // Noting the file together with writing its id keeps an image from naming a resource that was
  // never noted.
  addReferencedResource(context, 'image', path)
  return createElement('Image', { resource: pathToResourceId(path) })
}

/**
 * A part for pictures, in its colour. A theme colour tints the group around it, which then has the element's place.
 * `outer` goes into the document.
 */
export function createPicturePart(
  context: ConversionContext,
  element: Element,
  tag: 'PartImage' | 'PartAnimatedImage',
  isLogical: boolean,
  logicalGeometry: Partial<PartGeometry> = LOGICAL_ATTR,
): { part: XmlElement; outer: XmlElement; geometry: PartGeometry } {
  const part = createElement(tag)
  // A logical part has its place from outside already, so it sits inside even without a theme
  // colour and gets no second group.
  const isInside = isLogical || element.applyThemeColor
  const outer = element.applyThemeColor && !isLogical ? createGroupForTintColor(context, element) : part
  if (outer !== part) {
    outer.appendChild(part)
  }
  const placement = isInside ? logicalGeometry : {}
  // Inside, the tint is left to the surroundings so that it isn't applied twice. The expressions
  // go to whichever element has the place: the group made above or the part itself.
  setPartAttributes(context, part, element, isInside ? { ...placement, themeColor: false } : { expression: true })
  createFilterColor(part, element, createColorExpression(context, part, element))
  // What the placement leaves out stays the element's own, such as the pivot of a hand.
  return { part, outer, geometry: { ...getGeometry(element), ...placement } }
}
