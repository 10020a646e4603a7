import type { Element } from '../../share/types/element'
import type { MediaOption } from '../../share/types/propertyValues'
import { ColorWhite, isEqualRgb } from '../../share/util/colors'
import { hasAction } from '../model/elements/derivedAccessors'
import {
  getActionValue,
  getColorValue,
  getImageValue,
  getMultimediaValue,
  getTriggerDefaultThumbnail,
} from '../model/elements/elementAccessors'
import { isElementAnalogClock, isElementMultimedia } from '../model/elements/elementTypes'
import { getStyle } from '../model/styles/elementStyles'
import { getOwnThumbnail } from '../model/styles/shownResource'
import type { ConversionContext } from './context'
import { hasConditionalLine } from './expressions/conditions'
import { getStyleGroupIdByElementId, getStylePreviews } from './resources'

/** The picture, animation or font that an element shows in one of its styles. */
export type Look = {
  resource: string
  /** Animations have a picture of the first frame, and one that the designer chose to stand in for it. */
  defaultThumbnail?: string
  thumbnail?: string
}

/**
 * The element's own look first. There are more where the wearer can choose, which takes a style set. In a layout that
 * its slot doesn't show at present, an element can have more styles than its set.
 */
export function getLooks(context: ConversionContext, element: Element): readonly [Look, ...Look[]] {
  const groupId = getStyleGroupIdByElementId(context, element.id)
  const styles = groupId === undefined ? undefined : getStyle(element)
  const others = styles
    ?.slice(1, getStylePreviews(context, groupId ?? '').length)
    .map(({ path, defaultThumbnail, thumbnail }) => ({
      resource: path,
      defaultThumbnail: defaultThumbnail?.path,
      thumbnail: thumbnail?.path,
    }))
  return [getOwnLook(element), ...(others ?? [])]
}

/** The pictures or animations through which a tap goes. Undefined where it does something else. */
export function getTapMedia(element: Element, kind: 'changeImage' | 'changeMultimedia'): MediaOption[] | undefined {
  const action = hasAction(element) ? getActionValue(element) : undefined
  return action?.type === kind ? action.value : undefined
}

function getOwnLook(element: Element): Look {
  if (isElementMultimedia(element)) {
    return {
      resource: getMultimediaValue(element),
      defaultThumbnail: getTriggerDefaultThumbnail(element).path,
      thumbnail: getOwnThumbnail(element),
    }
  }
  return { resource: element.categories.textAppearance?.properties.font.value.value ?? getImageValue(element) }
}

/** The hands of the format's own clock are always there and have one tint. A clock that needs more is a group. */
export const isClockOfFormat = (element: Element): boolean =>
  isElementAnalogClock(element) &&
  !element.child.some(hand => (hand.visible || hand.visibleOnAOD) && (hasConditionalLine(hand) || hasTwoTints(hand)))

/** A hand has two tints where a theme colour lies over its own. */
const hasTwoTints = (hand: Element): boolean => hand.applyThemeColor && !isEqualRgb(getColorValue(hand), ColorWhite)

/** The pictures that the hands of a clock show together, by the ids of the hands. */
export type HandPictures = ReadonlyMap<string, string>
type ClockLooks = {
  /** The style set of the hands that can change; absent where none can. */
  styleGroupId?: string
  looks: readonly HandPictures[]
}

/**
 * A clock has as many looks as its hand with the most. A hand with fewer is gone in the others, but one that never
 * changes stays, also where other elements of the style set have more looks than the clock.
 */
export function getClockLooks(context: ConversionContext, { child: hands = [] }: Element): ClockLooks {
  const resources = hands.map(hand => {
    const looks = hand.visible || hand.visibleOnAOD ? getLooks(context, hand) : [{ resource: getImageValue(hand) }]
    return { hand, paths: looks.map(({ resource }) => resource) }
  })
  const count = Math.max(1, ...resources.map(({ paths }) => paths.length))
  const leader = count > 1 ? resources.find(({ paths }) => paths.length === count) : undefined
  const styleGroupId = leader && getStyleGroupIdByElementId(context, leader.hand.id)
  const hasSteadyHand = resources.some(({ paths }) => paths.length === 1)
  const offered = styleGroupId && hasSteadyHand ? getStylePreviews(context, styleGroupId).length : 0
  const looks = Array.from({ length: Math.max(count, offered) }, (_, index) => {
    const shown = resources.map(({ hand, paths }) => [hand.id, paths.length === 1 ? paths[0] : paths[index]] as const)
    return new Map(shown.filter((entry): entry is [string, string] => entry[1] !== undefined))
  })
  return { styleGroupId, looks }
}
