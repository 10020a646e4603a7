/*
 * Chooses the icon that stands for a layer, from the fields of its record. The more specific
 * fields are asked first, and the first match wins: slot, complication field, folded group, pair
 * of edges, time format, and the plain type last. The tables are typed by their unions, so a new
 * member without an icon does not compile.
 */
import {
  Calendar,
  Circle,
  CircleDashed,
  CircleQuestionMark,
  Clock10,
  Donut,
  Film,
  Folder,
  FolderOpen,
  Gauge,
  ImageIcon,
  ImagePlay,
  Loader,
  type LucideIcon,
  Square,
  SquareRoundCorner,
  SquaresIntersect,
  Star,
  Type,
} from 'lucide-react'
import type { ComplicationSlotType, EdgePosition, ElementType } from '../../share/types/element'
import { getOwn } from '../../share/util/objects'
import {
  Colon,
  DigitGroup,
  Digits,
  Hands,
  HourHand,
  MinuteHand,
  OnesDigit,
  SecondHand,
  TensDigit,
} from '../controls/icons/clockParts'
import { Arc } from '../controls/icons/shapes'
import * as slots from '../controls/icons/slots'
import { isVariableSetOnesType, isVariableSetTensType } from '../model/elements/timeFormats'
import type { ElementRecord } from '../store/elementRecords'

const KINDS: Record<ElementType, LucideIcon> = {
  group: FolderOpen,
  mask: SquaresIntersect,
  image: ImageIcon,
  animation: Film,
  multimedia: ImagePlay,
  text: Type,
  date: Calendar,
  colon: Colon,
  digitalClock: Digits,
  digitalClockGroup: DigitGroup,
  analogClock: Clock10,
  analogHandHour: HourHand,
  analogHandMin: MinuteHand,
  analogHandSec: SecondHand,
  analogHandCustom: Hands,
  drawEllipse: Circle,
  drawRectangle: Square,
  drawRoundRect: SquareRoundCorner,
  drawArc: Arc,
  progressBar: Donut,
  index: Loader,
  complicationSlot: CircleDashed,
  complicationSlotGroup: slots.SlotQuadrant,
}
/**
 * An edge slot takes its icon from here only while it has no position.
 */
const SLOTS: Record<ComplicationSlotType, LucideIcon> = {
  circle: CircleDashed,
  line: slots.SlotLine,
  smallBox: slots.SlotSmallBox,
  largeBox: slots.SlotLargeBox,
  edge: slots.SlotLargeBox,
}
const EDGES: Record<EdgePosition, LucideIcon> = {
  left: slots.SlotLeft,
  right: slots.SlotRight,
  leftTop: slots.SlotLeftTop,
  leftBottom: slots.SlotLeftBottom,
  rightTop: slots.SlotRightTop,
  rightBottom: slots.SlotRightBottom,
}

/** The icon of a layer's type. A file can hold a type that is not known here. */
export function getLayerIcon(element: ElementRecord): LucideIcon {
  const { type, complicationField, complicationSlotType, complicationSlotPosition, timeFormat = '' } = element
  if (complicationSlotType) {
    // A position outranks the slot type: an edge slot at leftTop gets SlotLeftTop, and one without
    // a position SlotLargeBox.
    return complicationSlotPosition ? EDGES[complicationSlotPosition] : SLOTS[complicationSlotType]
  }
  if (complicationField === 'rangedValue') {
    return Gauge
  }
  if (complicationField === 'icon') {
    return Star
  }
  // A clipper of another shape falls through to the icon of its own type.
  if (complicationField === 'clipper' && type === 'drawRectangle') {
    return SquareRoundCorner
  }
  // This stands before the table, where a group is an open folder.
  if (type === 'group' && element.collapse) {
    return Folder
  }
  if (element.complicationSlotGroupType === 'edgeDuo') {
    return slots.SlotEdge
  }
  // The format decides before the type, so the table is reached only when it names neither tens
  // nor ones.
  if (isVariableSetTensType(timeFormat)) {
    return TensDigit
  }
  return isVariableSetOnesType(timeFormat) ? OnesDigit : (getOwn(KINDS, type) ?? CircleQuestionMark)
}
