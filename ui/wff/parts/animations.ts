import type { Element } from '../../../share/types/element'
import type { PlayTrigger } from '../../../share/types/propertyValues'
import { getAnimationImagesWithFrameCount } from '../../model/elements/derivedAccessors'
import {
  getAnimationImages,
  getAnimationLoopCount,
  getMultimediaValue,
  getTriggerAutoReplay,
  getTriggerDelay,
  getTriggerHideAfterPlay,
  getTriggerHideBeforePlay,
  getTriggerPlay,
  getTriggerRepeatDelay,
  getTriggerRewind,
  getTriggerThumbnail,
  getTriggerUseThumbnail,
} from '../../model/elements/elementAccessors'
import { isElementAnimation } from '../../model/elements/elementTypes'
import { getMultimediaFileFormatType } from '../../model/identifiers'
import type { ConversionContext, Converter } from '../context'
import { getTapMedia, type Look } from '../looks'
import { getPicture, orderThumbnail, type PictureOrder } from '../pictures/pictureOrders'
import { addReferencedResource, pathToResourceId } from '../resources'
import type { Attributes } from '../vocabulary'
import { createElement, type XmlElement } from '../xml'
import { createImage, createPicturePart } from './images'
import { convertStyledElement } from './styledElements'

/** An image sequence or an animated file. */
export const convertAnimation: Converter = (context, element) => {
  if (isElementAnimation(element)) {
    if (getFrames(context, element).length === 0) {
      context.leftOut.push(`"${element.name}", which has no picture`)
      return undefined
    }
    return createAnimation(context, element, { resource: '', thumbnail: getTriggerThumbnail(element).path }, false)
  }
  if (!getMultimediaFileFormatType(getMultimediaValue(element))) {
    context.leftOut.push(`"${element.name}", which has no animation`)
    return undefined
  }
  return convertStyledElement(context, element, false, createAnimation)
}

function createAnimation(context: ConversionContext, element: Element, look: Look, isLogical: boolean) {
  const isSequence = isElementAnimation(element)
  if (!isSequence && !hasFile(context, look.resource)) {
    return undefined
  }
  const images = isSequence ? createSequence(context, element) : createFile(context, element, look)
  const { part, outer } = createPicturePart(context, element, 'PartAnimatedImage', isLogical)
  const thumbnail = hasFile(context, look.thumbnail) ? look.thumbnail : undefined
  if (thumbnail) {
    addReferencedResource(context, 'image', thumbnail)
    part.appendChild(createElement('Thumbnail', { resource: pathToResourceId(thumbnail) }))
  }
  part.appendChild(images)
  part.appendChild(createElement('AnimationController', getController(element, !!thumbnail)))
  return outer
}

function createSequence(context: ConversionContext, element: Element): XmlElement {
  const sequence = createElement('SequenceImages', { loopCount: getAnimationLoopCount(element) })
  for (const { path } of getFrames(context, element)) {
    sequence.appendChild(createImage(context, path))
  }
  return sequence
}

const getFrames = (context: ConversionContext, element: Element) =>
  getAnimationImagesWithFrameCount(getAnimationImages(element)).filter(({ path }) => hasFile(context, path))

/** The file may have been missing when the face was imported, or is missing now. */
const hasFile = ({ missingFiles }: ConversionContext, path?: string): boolean => !!path && !missingFiles.has(path)

function createFile(context: ConversionContext, element: Element, look: Look): XmlElement {
  const { resource } = look
  const own = createAnimatedImage(context, resource, orderThumbnail(element, resource, look.defaultThumbnail))
  const others = getTapMedia(element, 'changeMultimedia')
  if (!others) {
    return own
  }
  const images = createElement('AnimatedImages', { change: 'TAP' })
  images.appendChild(own)
  for (const { path, defaultThumbnail } of others.filter(other => hasFile(context, other.path))) {
    const thumbnail = defaultThumbnail ? orderThumbnail(element, path, defaultThumbnail) : undefined
    images.appendChild(createAnimatedImage(context, path, thumbnail))
  }
  return images
}

const FORMATS = { agif: 'AGIF', webp: 'WEBP' } as const

function createAnimatedImage(context: ConversionContext, path: string, thumbnailOrder?: PictureOrder): XmlElement {
  const format = getMultimediaFileFormatType(path)
  context.useWebp ||= format === 'webp'
  addReferencedResource(context, 'raw', path)
  const thumbnail = thumbnailOrder && getPicture(context, thumbnailOrder).path
  addReferencedResource(context, 'thumbnail', thumbnail)
  return createElement('AnimatedImage', {
    resource: pathToResourceId(path),
    format: format ? FORMATS[format] : 'IMAGE',
    thumbnail: pathToResourceId(thumbnail) || undefined,
  })
}

const PLAY_TRIGGERS = {
  visible: 'ON_VISIBLE',
  tap: 'TAP',
  perHour: 'ON_NEXT_HOUR',
  perMinute: 'ON_NEXT_MINUTE',
  perSecond: 'ON_NEXT_SECOND',
} as const satisfies Record<PlayTrigger, Attributes['play']>

function getController(element: Element, hasThumbnail: boolean): Attributes {
  const play = PLAY_TRIGGERS[getTriggerPlay(element)]
  const delay = getTriggerDelay(element)
  const idle = getTriggerUseThumbnail(element) && hasThumbnail ? 'THUMBNAIL' : 'FIRST_FRAME'
  return {
    // A tap that brings another animation also plays it.
    play: play === 'ON_VISIBLE' && getTapMedia(element, 'changeMultimedia') ? 'ON_VISIBLE TAP' : play,
    repeat: getTriggerAutoReplay(element) ? 'TRUE' : undefined,
    delayRepeat: getTriggerRepeatDelay(element) && delay > 0 ? delay : undefined,
    resumePlayBack: getTriggerRewind(element) ? undefined : 'TRUE',
    beforePlaying: getTriggerHideBeforePlay(element) ? 'HIDE' : idle,
    afterPlaying: getTriggerHideAfterPlay(element) ? 'HIDE' : undefined,
    delayPlay: delay > 0 ? delay : undefined,
  }
}
