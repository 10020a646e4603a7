/*
 * Builds the frozen templates of complication slots once, when the module loads; getSlotElement
 * then picks one by shape and edge position. makeSlot joins the base element's fields with the
 * types, size and linked categories of a shape, and makeEdgeSlot adds the position and the size
 * that goes with it. Constants such as texts and edgeLinks must stand above the templates that
 * read them, while the make functions can stand below because function declarations are hoisted.
 */
import type { Categories } from '../../share/types/category'
import type { ComplicationSlot, ComplicationSlotType, ComplicationType } from '../../share/types/element'
import { deepFreeze } from '../../share/util/deepFreeze'
import { CustomOpenAppActionCategory } from './behaviorCategories'
import {
  ComplicationSlotPreviewCategory,
  ComplicationIconComponent as icon,
  ComplicationLongTextComponent as longText,
  ComplicationLongTitleComponent as longTitle,
  ComplicationRangedValueComponent as rangedValue,
  ComplicationShortTextComponent as shortText,
  ComplicationShortTitleComponent as shortTitle,
  ComplicationSmallImageComponent as smallImage,
  ComplicationRangedValueRefComponent as unlinked,
} from './complicationCategories'
import type { EdgePosition } from './complicationLayoutParts'
import { makeComplicationTypes } from './complicationSlotTypes'
import { BaseElement } from './elementTemplate'
import { DimensionCategoryWithValue, PlacementCategory, PlacementCategoryWithValue } from './shapeCategories'

// Slots are deep copies of these. The order of all keys is that of the saved document.

const texts = { shortText, shortTitle }
const images = { icon, smallImage }
// The last two borrow the layouts of the ranged value, so that no part ever shows them.
const ranges = { rangedValue, goalProgress: unlinked, weightedElements: unlinked }
/**
 * Ranges come before images here, the other way round than in the circle. The spread order becomes
 * the key order of the slot's categories.
 */
const edgeLinks = { ...texts, ...ranges, ...images }

export const TemplateComplicationSlotCircle = makeSlot(
  'circle',
  'Circle Complication',
  { width: 92, height: 92 },
  { ...texts, ...images, ...ranges },
)
export const TemplateComplicationSlotLine = makeSlot(
  'line',
  'Line Complication',
  { width: 186, height: 40 },
  { ...texts, icon },
)
export const TemplateComplicationSlotSmallBox = makeSlot(
  'smallBox',
  'Small Box Complication',
  { width: 92, height: 92 },
  { ...texts, ...images, rangedValue },
)
export const TemplateComplicationSlotLargeBox = makeSlot(
  'largeBox',
  'Large Box Complication',
  { width: 200, height: 80 },
  { longText, longTitle, ...images, rangedValue },
)
/** Belongs to no place on the rim. */
export const TemplateComplicationSlotEdge = makeSlot(
  'edge',
  'Edge Complication',
  { x: 225, y: 0, width: 225, height: 225 },
  edgeLinks,
)
/**
 * The rectangles fit a square of 450 pixels: the right edge ends at 378 + 72 = 450 and is centred
 * in height by 88 + 274 + 88 = 450, while the corners keep 2 pixels clear, as in 250 + 198 = 448.
 * A shallow freeze is enough, since makeSlot has frozen each slot in depth.
 */
export const EdgeComplicationSlotElements: Readonly<Record<EdgePosition, ComplicationSlot>> = Object.freeze({
  left: makeEdgeSlot('left', 'Left Edge Complication', 0, 88),
  right: makeEdgeSlot('right', 'Right Edge Complication', 378, 88),
  leftTop: makeEdgeSlot('leftTop', 'Left Top Edge Complication', 2, 2),
  leftBottom: makeEdgeSlot('leftBottom', 'Left Bottom Edge Complication', 2, 250),
  rightTop: makeEdgeSlot('rightTop', 'Right Top Edge Complication', 250, 2),
  rightBottom: makeEdgeSlot('rightBottom', 'Right Bottom Edge Complication', 250, 250),
})

/**
 * Returns the shared frozen template itself, so a caller must clone it before changing anything.
 * The position counts for the edge only.
 */
export function getSlotElement(shape: ComplicationSlotType, position?: EdgePosition): ComplicationSlot {
  switch (shape) {
    case 'circle':
      return TemplateComplicationSlotCircle
    case 'line':
      return TemplateComplicationSlotLine
    case 'smallBox':
      return TemplateComplicationSlotSmallBox
    case 'largeBox':
      return TemplateComplicationSlotLargeBox
    case 'edge':
      return position ? EdgeComplicationSlotElements[position] : TemplateComplicationSlotEdge
  }
}

function makeEdgeSlot(position: EdgePosition, name: string, x: number, y: number): ComplicationSlot {
  const size = position === 'left' || position === 'right' ? { width: 72, height: 274 } : { width: 198, height: 198 }
  return makeSlot('edge', name, { x, y, ...size }, edgeLinks, position)
}

type Box = { x?: number; y?: number; width: number; height: number }

/**
 * A box without x or y gets the plain placement category. The test is for undefined because 0 is a
 * real place, as for the left edge.
 */
function makeSlot(
  shape: ComplicationSlotType,
  name: string,
  { x, y, width, height }: Box,
  links: Partial<Categories>,
  position?: EdgePosition,
): ComplicationSlot {
  // Taken apart so that the fields can be put back at chosen places in the key order; the base
  // name gives way to the slot's own. The flags are spread after the type, so a field of the same
  // name added to the base element would win.
  const { id, name: _, conditionalLine, categories, layerItemColor, ...flags } = BaseElement
  const complicationTypes = makeComplicationTypes(shape, position)
  // The key order of the types gives the list its order, and the first entry becomes the fixed
  // type. The cast relies on every shape having at least one type.
  const complicationTypeOrder = Object.keys(complicationTypes) as [ComplicationType, ...ComplicationType[]]
  const [first] = complicationTypeOrder
  // Without a position the slot gets no position key at all, since spreading undefined adds
  // nothing. An edge slot previews 'rangedValue' whatever type comes first.
  return deepFreeze({
    id,
    child: [],
    clipper: '',
    collapse: true,
    name,
    type: 'complicationSlot',
    ...flags,
    conditionalLine,
    complicationSlotType: shape,
    ...(position && { complicationSlotPosition: position }),
    complicationTypeOrder,
    complicationTypes,
    fixedComplicationType: first,
    categories: {
      ...categories,
      placement: x === undefined || y === undefined ? PlacementCategory : PlacementCategoryWithValue(x, y),
      dimension: DimensionCategoryWithValue(width, height),
      action: CustomOpenAppActionCategory,
      complicationSlotPreview: ComplicationSlotPreviewCategory(shape, shape === 'edge' ? 'rangedValue' : first),
      ...links,
    },
    layerItemColor,
  })
}
