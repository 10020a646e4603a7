import type { ElementType } from '../../../share/types/element'
import { getOwn } from '../../../share/util/objects'

/** The facts about all elements of a kind. */
type Kind = {
  /** Whether the element can hold others. */
  isContainer: boolean
  /** Whether a mask can take the element's shape. */
  isClipper: boolean
  /** The resource that differs from style to style. */
  styles: 'image' | 'font' | 'none'
  /** The gradients that the element's colour can become; a ring has "sweep" alone. */
  gradients: 'all' | 'sweep' | 'none'
}

const KINDS: Readonly<Record<ElementType, Kind>> = {
  group: { isContainer: true, isClipper: false, styles: 'none', gradients: 'none' },
  mask: { isContainer: true, isClipper: false, styles: 'none', gradients: 'none' },
  complicationSlot: { isContainer: true, isClipper: false, styles: 'none', gradients: 'none' },
  complicationSlotGroup: { isContainer: true, isClipper: false, styles: 'none', gradients: 'none' },
  digitalClockGroup: { isContainer: true, isClipper: true, styles: 'none', gradients: 'none' },
  analogClock: { isContainer: true, isClipper: false, styles: 'image', gradients: 'none' },
  analogHandHour: { isContainer: false, isClipper: false, styles: 'image', gradients: 'none' },
  analogHandMin: { isContainer: false, isClipper: false, styles: 'image', gradients: 'none' },
  analogHandSec: { isContainer: false, isClipper: false, styles: 'image', gradients: 'none' },
  analogHandCustom: { isContainer: false, isClipper: false, styles: 'image', gradients: 'none' },
  image: { isContainer: false, isClipper: true, styles: 'image', gradients: 'none' },
  index: { isContainer: false, isClipper: true, styles: 'image', gradients: 'none' },
  multimedia: { isContainer: false, isClipper: false, styles: 'image', gradients: 'none' },
  animation: { isContainer: false, isClipper: false, styles: 'none', gradients: 'none' },
  text: { isContainer: false, isClipper: true, styles: 'none', gradients: 'none' },
  date: { isContainer: false, isClipper: true, styles: 'none', gradients: 'none' },
  colon: { isContainer: false, isClipper: true, styles: 'font', gradients: 'none' },
  digitalClock: { isContainer: false, isClipper: true, styles: 'font', gradients: 'none' },
  drawRectangle: { isContainer: false, isClipper: true, styles: 'none', gradients: 'all' },
  drawRoundRect: { isContainer: false, isClipper: true, styles: 'none', gradients: 'all' },
  drawEllipse: { isContainer: false, isClipper: true, styles: 'none', gradients: 'all' },
  drawArc: { isContainer: false, isClipper: true, styles: 'none', gradients: 'sweep' },
  progressBar: { isContainer: false, isClipper: true, styles: 'none', gradients: 'all' },
}

/** The facts about a type. Documents may come from anywhere, so it may be one that doesn't exist. */
export const getKind = (type: ElementType): Kind | undefined => getOwn(KINDS, type)

export const listKinds = (isListed: (kind: Kind) => boolean): readonly ElementType[] =>
  (Object.keys(KINDS) as ElementType[]).filter(type => isListed(KINDS[type]))
