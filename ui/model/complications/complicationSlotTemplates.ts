/*
 * Builds the template of a slot from tables: name, size and place by position or shape, link
 * categories by shape, and layouts from makeComplicationTypes. The result is memoized and frozen,
 * so callers share it and must copy it before they change anything. Its `child` and `clipper` are
 * still empty; a slot gets its outline and parts when it is created.
 */
import type { Categories } from '../../../share/types/category'
import type { ComplicationSlot, ComplicationSlotType, EdgePosition } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { deepFreeze } from '../../../share/util/deepFreeze'
import { memoize } from '../../../share/util/memoize'
import { CustomOpenAppActionCategory } from '../templates/behaviorCategories'
import { BaseElement } from '../templates/elementTemplate'
import { DimensionCategoryWithValue, PlacementCategory, PlacementCategoryWithValue } from '../templates/shapeCategories'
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
import { makeComplicationTypes } from './complicationSlotTypes'

const texts = { shortText, shortTitle }
const images = { icon, smallImage }
// Goal progress and weighted elements borrow the layouts of the ranged value, so no part ever shows their own field.
const ranges = { rangedValue, goalProgress: unlinked, weightedElements: unlinked }

/**
 * Rows without x and y leave the slot at the default placement.
 */
type SlotRow = readonly [name: string, width: number, height: number, x?: number, y?: number]
/**
 * The places are symmetric on a face of 450: left and right leave 88 above and below their height
 * of 274, and right starts at 450 - 72 = 378. The corners keep 2 from the borders, as 250 + 198 =
 * 448.
 */
const slotRows: Readonly<Record<ComplicationSlotType | EdgePosition, SlotRow>> = {
  circle: ['Circle Complication', 92, 92],
  line: ['Line Complication', 186, 40],
  smallBox: ['Small Box Complication', 92, 92],
  largeBox: ['Large Box Complication', 200, 80],
  edge: ['Edge Complication', 225, 225, 225, 0],
  left: ['Left Edge Complication', 72, 274, 0, 88],
  right: ['Right Edge Complication', 72, 274, 378, 88],
  leftTop: ['Left Top Edge Complication', 198, 198, 2, 2],
  leftBottom: ['Left Bottom Edge Complication', 198, 198, 2, 250],
  rightTop: ['Right Top Edge Complication', 198, 198, 250, 2],
  rightBottom: ['Right Bottom Edge Complication', 198, 198, 250, 250],
}
/**
 * A part whose field is missing here can't be linked, because linking finds no category and skips
 * it. The order counts too, since it becomes the order of the saved keys.
 */
const links: Readonly<Record<ComplicationSlotType, Partial<Categories>>> = {
  circle: { ...texts, ...images, ...ranges },
  line: { ...texts, icon },
  smallBox: { ...texts, ...images, rangedValue },
  largeBox: { longText, longTitle, ...images, rangedValue },
  edge: { ...texts, ...ranges, ...images },
}

/**
 * The template of a slot, with its keys in the order of the saved document. It is made when it is first needed,
 * because all layouts together take a while.
 */
export const getSlotElement = memoize((shape: ComplicationSlotType, position?: EdgePosition): ComplicationSlot => {
  // A position takes precedence over the shape: 'edge' with 'left' gives 72 by 274 at 0,88, and
  // 'edge' alone 225 by 225 at 225,0.
  const [slotName, width, height, x, y] = slotRows[position ?? shape]
  // Taken apart so that the keys can be put back in the saved order. The base's name is dropped in
  // favour of the slot's own, and `flags` keeps what is left, such as visibility and lock.
  const { id, name: _, conditionalLine, categories, layerItemColor, ...flags } = BaseElement
  const complicationTypes = makeComplicationTypes(shape, position)
  // Keys keep the order in which the types were added, and the cast relies on each shape having at
  // least one type.
  const complicationTypeOrder = Object.keys(complicationTypes) as [ComplicationType, ...ComplicationType[]]
  // For a circle this is shortText, for a largeBox longText. It also sets the preview's providers
  // and layout, except in edge slots, where the preview uses rangedValue.
  const [first] = complicationTypeOrder
  return deepFreeze({
    id,
    child: [],
    clipper: '',
    collapse: true,
    name: slotName,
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
      ...links[shape],
    },
    layerItemColor,
  })
})
