import type {
  ComplicationSlot,
  ComplicationSlotType,
  ContainerElement,
  EdgePosition,
  Element,
} from '../../../share/types/element'
import { moveItemTo } from '../../../share/util/lists'
import { deepClone } from '../../../share/util/objects'
import { type DefaultFonts, setDefaultFont } from '../creation/defaultFonts'
import { isComplicationSlotBound } from '../elements/elementTypes'
import { updateBounds } from '../geometry/circularElements'
import { getStoredParts } from '../geometry/complicationParts'
import { isCurvedText } from '../geometry/rings'
import { addChildElement } from '../scene/sceneTree'
import { ComplicationSlotGroupElement } from '../templates/elementTemplates'
import { createNewElement, giveIdentity } from '../templates/newElement'
import { updateFontHeight } from '../texts/fontHeight'
import { linkComplicationSlotComponent } from './complicationLinks'
import { createSlotBound } from './complicationSlotBound'
import { getSlotElement } from './complicationSlotTemplates'
import { settleShownType } from './complicationSwitching'

type SlotGroupType = NonNullable<Element['complicationSlotGroupType']>

/** The slots of each kind of group, in drawing order. */
export const ComplicationSlotGroupChildElements: Readonly<
  Record<SlotGroupType, readonly (readonly [shape: 'edge', position: EdgePosition])[]>
> = {
  edgeDuo: [
    ['edge', 'left'],
    ['edge', 'right'],
  ],
  edgeQuadrant: [
    ['edge', 'leftTop'],
    ['edge', 'leftBottom'],
    ['edge', 'rightBottom'],
    ['edge', 'rightTop'],
  ],
}

/** A slot that shows the default layout of its first type. Its bound and parts are visible even if it is hidden. */
export function createComplicationSlotElement(
  shape: ComplicationSlotType,
  fonts: DefaultFonts,
  hidden = false,
  position?: EdgePosition,
): ComplicationSlot {
  const slot = createNewElement(getSlotElement(shape, position), hidden)
  for (const part of getStoredParts(slot)) {
    giveIdentity(part)
    setDefaultFont(part, fonts)
  }
  const bound = createSlotBound(shape, false, position)
  const shown = settleShownType(slot)
  slot.child = [bound, ...deepClone(shown?.layouts[shown.currentLayout]?.elements ?? [])]
  slot.clipper = bound.id
  linkComplicationSlotComponent(slot)
  return slot
}

export function createComplicationSlotGroupElement(
  groupType: SlotGroupType,
  fonts: DefaultFonts,
  hidden = false,
): ContainerElement {
  const group: ContainerElement = createNewElement(ComplicationSlotGroupElement, hidden)
  group.complicationSlotGroupType = groupType
  group.name = getComplicationSlotGroupName(groupType)
  for (const [shape, position] of ComplicationSlotGroupChildElements[groupType]) {
    addChildElement(group, createComplicationSlotElement(shape, fonts, hidden, position))
  }
  return group
}

export const getComplicationSlotGroupName = (groupType: SlotGroupType): string =>
  groupType === 'edgeDuo' ? 'Duo Edge complication' : 'Quadrant Edge complication'

/** Fits the boxes of a new edge slot's texts and bars, shown or not, to the rim. That needs the heights of the fonts. */
export function initComplicationSlot(slot: ComplicationSlot): void {
  const shown = slot.child.filter(child => !isComplicationSlotBound(child))
  for (const part of [...shown, ...getStoredParts(slot)]) {
    if (isCurvedText(part)) {
      updateFontHeight(part)
    }
    updateBounds(part)
  }
}

/** The list with one type moved; the same list when there is nothing to move. */
export function changeComplicationSlotSupportedTypesListOrder<Type>(types: Type[], from: number, to: number): Type[] {
  if (from === to || !(from in types) || to < 0 || to > types.length) {
    return types
  }
  const moved = [...types]
  moveItemTo(moved, from, to)
  return moved
}
