/*
 * Turns the tags of an imported face into elements, depth first. `readChildren` picks a reader for
 * each child tag: some make an element and hang it into the one around them, others only add
 * settings to that one. A new element is attached first, then its attributes are read, then its
 * children, whose offset moves along with its position. The readers share `face`, whose always-on
 * flag is switched on here and not off again, so tags must be read in document order.
 */
import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import { ColorWhite, DefaultAdjustmentColor } from '../../../share/util/colors'
import { getOwn } from '../../../share/util/objects'
import { isElementAnimation } from '../../model/elements/elementTypes'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { setPosition, setSize } from '../../model/geometry/elementPlacement'
import { DigitalClockElementTime } from '../../model/templates/digitalClockTemplates'
import {
  AnimationElement,
  GroupElement,
  ImageElement,
  IndexElement,
  TextElement,
} from '../../model/templates/elementTemplates'
import { setValue, toNumber } from './attributeValues'
import { readAttributes } from './legacyAttributes'
import { readCondition } from './legacyConditions'
import { readBitmapFont } from './legacyFonts'
import { createHand } from './legacyHands'
import { createElement, FACE_SIZE, getImageAddress, type LegacyImport, SCALE, type Tag } from './legacyImport'
import { ifTappable, readTapImages } from './legacyTaps'
import { getChildren, type XmlElement } from './legacyXml'
import { NO_TEXT, setText } from './textAttributes'

/** Reads the tags within `node`, which tell more about its element or make others in it. */
export function readChildren(face: LegacyImport, node: XmlElement, element: Element, offset: Point): void {
  for (const child of getChildren(node)) {
    // A tag without a reader is logged and passed over with all that is in it.
    const read = getOwn(TAGS, child.tagName) ?? skipTag
    read({ face, node: child, element, offset })
  }
}

const TAGS: Readonly<Record<string, (tag: Tag) => void>> = {
  root: readGroup,
  group: readGroup,
  text: tag => addText(tag, TextElement),
  digitalclock: tag => addText(tag, DigitalClockElementTime),
  hand: readHand,
  // Within an animation an image is one of its frames; elsewhere it is an element of its own.
  image: tag =>
    isElementAnimation(tag.element) ? readFrame(tag) : addElement(tag, createElement(tag.face, ImageElement)),
  background: tag => addElement(tag, createElement(tag.face, ImageElement)),
  animation: tag => addElement(tag, createElement(tag.face, AnimationElement)),
  index: readIndex,
  bitmap_font: readBitmapFont,
  condition: readCondition,
  'open-app': ifTappable(readMore),
  'image-set': ifTappable(readTapImages),
  gyroX: readMore,
  gyroY: readMore,
  gyroXY: readMore,
}

function skipTag({ node }: Tag): void {
  console.info(`Tag is not implemented : ${node.tagName}`)
}

function readGroup(tag: Tag): void {
  if (['ambient', 'ambient-fullcolor'].includes(tag.node.getAttribute('type') ?? '')) {
    // Must come before the group is made, because `createElement` hands the flag on to the new
    // element.
    tag.face.isAlwaysOn = true
  }
  const group = createElement(tag.face, GroupElement)
  // Comes before the attributes are read, so that a place given by the tag replaces this one.
  // Without one, a group at offset 50, 30 gets the position -50, -30, and its children count from
  // 0, 0 again.
  coverFace(tag, group)
  addElement(tag, group)
  // Set after its tags are read: a group that always-on mode hides would hide an always-on group in it, too.
  group.visibleOnAOD = tag.face.isAlwaysOn
}

function addText(tag: Tag, template: Element): void {
  const text = createElement(tag.face, template)
  // The placeholder has to stand before the attributes are read: the reader of `text` only
  // replaces a text that still equals it.
  setText(text, NO_TEXT)
  addElement(tag, text)
}

function readHand(tag: Tag): void {
  const hand = createHand(tag.face, tag.node.getAttribute('source'))
  // Without a hand for this source, the tag's attributes and children stay unread too.
  if (hand) {
    addElement(tag, hand)
  }
}

/** Each frame goes in front of those before it. */
function readFrame({ face, node, element }: Tag): void {
  const images = element.categories.animation?.properties.images
  for (const { name, value } of Array.from(node.attributes)) {
    // Only a name that is not empty gives a frame. The names 1, 2, 3 in document order end up in
    // the list as 3, 2, 1.
    if (name === 'name' && value) {
      images?.value.unshift({ name: value, path: getImageAddress(face, node), needDelete: false })
    } else {
      console.info('Not used for animation image', name, value)
    }
  }
}

/** A ring of marks. A single mark that covers the face is an image. */
function readIndex(tag: Tag): void {
  const { face, node } = tag
  const [number, width, height] = ['number', 'width', 'height'].map(name => toNumber(node.getAttribute(name)))
  // The tag counts in the old width: 450 / 1.25 = 360, so one mark of 360 by 360 covers the face.
  const isImage = number === 1 && width === FACE_SIZE / SCALE && height === width
  const element: Element = createElement(face, isImage ? ImageElement : IndexElement)
  coverFace(tag, element)
  if (!isImage) {
    setValue(element.categories.index?.properties.baseSize, { w: FACE_SIZE, h: FACE_SIZE })
    addElement(tag, element)
    return
  }
  // The defaults leave the image opaque and its colours unshifted. The attribute `b` fills `l`.
  const [a = 255, h = 0, s = 0, l = 0] = ['a', 'h', 's', 'b'].map(name => toNumber(node.getAttribute(name)))
  const { color, image } = element.categories
  element.name = node.getAttribute('id') ?? ''
  setValue(color?.properties.color, { ...ColorWhite, a })
  setValue(image?.properties.image, getImageAddress(face, node))
  setValue(image?.properties.adjustmentColor, { ...DefaultAdjustmentColor, h, s, l })
  // Only attached, not passed to `addElement`: the values needed were read above, and the tag's
  // children are not read.
  attach(tag, element)
}

/** The whole face is the place of an element whose tag gives none. */
function coverFace({ offset }: Tag, element: Element): void {
  // Subtracting from 0 gives 0 for an offset of 0, where a minus sign would give -0.
  setPosition(element, { x: 0 - offset.x, y: 0 - offset.y })
  setSize(element, FACE_SIZE, FACE_SIZE)
}

/** Reads a tag that only tells more about the element around it. */
function readMore(tag: Tag): void {
  readAttributes(tag)
  readChildren(tag.face, tag.node, tag.element, tag.offset)
}

/** The tag's own element goes into the group around it. */
function addElement(tag: Tag, element: Element): void {
  const { face, node, offset } = tag
  // An element that found no place is dropped together with its attributes and children.
  if (attach(tag, element)) {
    readAttributes({ ...tag, element })
    const { x, y } = getPlacement(element).position
    readChildren(face, node, element, { x: offset.x + x, y: offset.y + y })
  }
}

/**
 * Only an element with a list of children can take another one. For the rest the tag is logged,
 * and false tells the caller to stop.
 */
function attach(tag: Tag, element: Element): boolean {
  const { child } = tag.element
  if (!child) {
    skipTag(tag)
    return false
  }
  child.push(element)
  return true
}
