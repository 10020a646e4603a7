import type { ContainerElement, DrawType, Element } from '../../../share/types/element'
import type { Size } from '../../../share/types/geometry'
import type { BarType, NamedPath } from '../../../share/types/propertyValues'
import { type HandType, isAnalogHandElementType } from '../elements/elementTypes'
import { RotationSources } from '../elements/rotationSources'
import { setPosition, setSize } from '../geometry/elementPlacement'
import { newGroup } from '../scene/sceneTree'
import {
  AnalogClockElement,
  AnalogHandElementCustom,
  AnalogHandElementHour,
  AnalogHandElementMin,
  AnalogHandElementSec,
  AnimationElement,
  ArcElement,
  EllipseElement,
  ImageElement,
  IndexElement,
  MultimediaElement,
  RectElement,
  RoundRectElement,
} from '../templates/elementTemplates'
import { createNewElement, getNextElementIndex, getSuffix, type LayerNaming } from '../templates/newElement'
import { CircularProgressBarElement, LinearProgressBarElement } from '../templates/progressBarTemplates'

const INVALID_TYPE = 'failed to create element due to invalid type'

export const DRAW_ELEMENT_DATAS: Readonly<Record<DrawType, Element>> = {
  Ellipse: EllipseElement,
  Rectangle: RectElement,
  RoundRect: RoundRectElement,
  Arc: ArcElement,
}

/** `isAod` tells that the editor shows the always-on mode, so that the element is for that mode only. */
export type ImageFile = { path: string; fileName: string; size: Size; isAod: boolean; layerNaming: LayerNaming }

export function createDrawElement(drawType: DrawType, hidden?: boolean, numbered = false): Element {
  const template = DRAW_ELEMENT_DATAS[drawType]
  return createNewElement(template, hidden, numbered ? getNextElementIndex(template.type) : undefined)
}

export function createNewProgressBarElement(barType: BarType, hidden?: boolean): Element {
  const template: Element = barType === 'linear' ? LinearProgressBarElement : CircularProgressBarElement
  return createNewElement(template, hidden, getNextElementIndex('progressBar'))
}

export function createNewImageElement(file: ImageFile): Element {
  const image: Element = createNewElement(ImageElement, file.isAod, getFileSuffix('image', file))
  showImage(image, file)
  return image
}

/** A ring of marks, which covers the whole face. */
export function createNewIndexElement(file: ImageFile): Element {
  const ring: Element = createNewElement(IndexElement, file.isAod, getFileSuffix('index', file))
  setPosition(ring, { x: 0, y: 0 })
  showImage(ring, file)
  const { indexType, number, baseSize } = getCategory(ring, 'index').properties
  indexType.value = 'hour'
  number.value = 12
  baseSize.value = { ...file.size }
  return ring
}

/** A hand that turns with the source of its type. */
export function createNewAnalogHandsElement({ type, ...file }: ImageFile & { type: HandType }): Element {
  if (!isAnalogHandElementType(type)) {
    throw new Error(`${INVALID_TYPE} (${type})`)
  }
  const { source, template } = getHandProperty(type)
  // The three hands of a clock belong to both modes, except that seconds would stand still in the always-on one.
  const isHidden = file.isAod && type === 'analogHandCustom'
  const hand = createNewElement(template, isHidden, getFileSuffix(type, file), type === 'analogHandSec')
  showImage(hand, file)
  const { roundCount, startValue, endValue, syncWith } = getCategory(hand, 'rotation').properties
  const range = RotationSources[source]
  if (range) {
    roundCount.value = range.roundCount
    startValue.value = range.startValue
    endValue.value = range.endValue
  }
  syncWith.value = source
  return hand
}

export function getHandProperty(type: string): { source: string; template: Element } {
  switch (type) {
    case 'analogHandSec':
      return { source: 'SEC', template: AnalogHandElementSec }
    case 'analogHandMin':
      return { source: 'MIN', template: AnalogHandElementMin }
    case 'analogHandHour':
      return { source: 'HOUR_0_23', template: AnalogHandElementHour }
    default:
      return { source: 'HOUR_0_23', template: AnalogHandElementCustom }
  }
}

/** Makes siblings the hands of a new clock at their place. */
export function createNewAnalogClockElement(
  parent: ContainerElement,
  elements: readonly Element[],
  hidden = false,
): ContainerElement {
  const clock = newGroup(elements, parent, { type: 'analogClock', defaultElement: AnalogClockElement })
  clock.visible = !hidden
  return clock
}

/** An image sequence, which is numbered together with the images. */
export function createNewAnimationElement(
  images: readonly NamedPath[],
  hidden: boolean | undefined,
  firstImage: { naturalWidth: number; naturalHeight: number } | undefined,
  layerNaming: LayerNaming,
): Element {
  const suffix = getSuffix('image', images[0]?.name ?? ' ', layerNaming)
  const sequence: Element = createNewElement(AnimationElement, hidden, suffix)
  const { properties } = getCategory(sequence, 'animation')
  properties.images.value = images.map(({ name, path }) => ({ name, path, needDelete: false, frameCount: 1 }))
  properties.layerNaming.value = layerNaming
  if (firstImage) {
    setSize(sequence, firstImage.naturalWidth, firstImage.naturalHeight)
  }
  return sequence
}

/** An animated GIF or WebP. */
export function createNewMultimediaElement(
  path: string,
  fileName: string,
  width: number,
  height: number,
  hidden: boolean | undefined,
  layerNaming: LayerNaming,
): Element {
  const element: Element = createNewElement(MultimediaElement, hidden, getSuffix('multimedia', fileName, layerNaming))
  getCategory(element, 'trigger')
  const { multimedia, displayName } = getCategory(element, 'multimedia').properties
  multimedia.value = path
  displayName.value = fileName
  setSize(element, width, height)
  return element
}

export const getDrawType = (element: Element): DrawType => element.drawType ?? 'Rectangle'

const getFileSuffix = (counterKey: string, { fileName, layerNaming }: ImageFile) =>
  getSuffix(counterKey, fileName, layerNaming)

function showImage(element: Element, { path, fileName, size }: ImageFile): void {
  const { image, displayName } = getCategory(element, 'image').properties
  image.value = path
  displayName.value = fileName
  setSize(element, size.w, size.h)
}

function getCategory<Key extends keyof Element['categories']>(element: Element, key: Key) {
  const category = element.categories[key]
  if (!category) {
    throw new Error(INVALID_TYPE)
  }
  return category as NonNullable<Element['categories'][Key]>
}
