import type { Categories } from '../../../share/types/category'
import type { Element, ElementType } from '../../../share/types/element'
import { deepFreeze } from '../../../share/util/deepFreeze'
import { INIT_CONDITIONALLINE } from '../conditionalLines/conditionalLine'
import { ColorCategory, DimensionCategory, MatrixCategory, PlacementCategory, RotateCategory } from './shapeCategories'

/** The fields that every element has, except its type. */
export const BaseElement: Omit<Element, 'type'> = deepFreeze({
  id: '',
  name: '',
  visible: true,
  visibleOnAOD: true,
  lock: false,
  pivotVisibility: true,
  applyThemeColor: false,
  applyThemeColorType: 0,
  conditionalLine: INIT_CONDITIONALLINE,
  categories: {
    placement: PlacementCategory,
    dimension: DimensionCategory,
    rotate: RotateCategory,
    matrix: MatrixCategory,
    color: ColorCategory,
  },
  layerItemColor: 'Default',
})

/**
 * A frozen template, with its keys in the order of the saved document; elements are deep copies of it.
 * The categories come after those that every element has, or replace them in their place.
 */
export function makeTemplate<Further extends Partial<Element>>(
  type: ElementType,
  name: string,
  categories: Partial<Categories>,
  further?: Further,
): Element & Further {
  const { id, name: _, ...fields } = BaseElement
  const element: Element = { id, name, type, ...fields, categories: { ...fields.categories, ...categories } }
  return deepFreeze({ ...element, ...further } as Element & Further)
}

export const hidden = <Category extends { visibility: boolean }>(category: Category): Category => ({
  ...category,
  visibility: false,
})
