import type { ColorPart, ColorType, GradientData, GradientKind, RgbaColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import { convertOpacity } from '../../../share/util/colors'
import { memoize } from '../../../share/util/memoize'
import { getGradientSupportedType } from '../../model/colors/gradients'
import { getGradientDatas } from '../../model/elements/derivedAccessors'
import { getProgressBarType } from '../../model/elements/elementAccessors'
import type { RootState } from '../rootReducer'
import { isShowGradientColorController } from './editor'
import { selectCategory, selectProperty, selectValues } from './selectedValues'
import { getSelectedElements } from './selection'

// The fills and outlines of the selected elements.

/** The gradient in force, or else the colour. */
export function getColorOrGradient(element: Element, part: ColorPart = 'color'): RgbaColor | GradientData | undefined {
  const category = element.categories[part]
  const kind = category?.properties.colorType?.value ?? 'solid'
  return (kind === 'solid' ? undefined : getGradientDatas(category)?.[kind]) ?? category?.properties.color.value
}

const selectColors = memoize((part: ColorPart) => selectValues(element => getColorOrGradient(element, part)))
const selectOpacities = memoize((part: ColorPart) =>
  selectValues(({ categories }) => {
    const color = categories[part]?.properties.color.value
    return color && convertOpacity(color.a)
  }),
)

export const getColors = (state: RootState, part: ColorPart = 'color'): readonly (RgbaColor | GradientData)[] =>
  selectColors(part)(state)
/** The opacities in per cent. */
export const getOpacityValues = (state: RootState, part: ColorPart = 'color'): readonly number[] =>
  selectOpacities(part)(state)
export const getGradientColorTypes = selectValues(
  ({ categories: { color } }): ColorType | undefined => color && (color.properties.colorType?.value ?? 'solid'),
)

export const getCurrentColorCategories = selectCategory('color')
/** The opacity of progress bars' tracks. */
export const getBackgroundOpacityValues = selectProperty('color', 'backgroundOpacity')
export const hasBackgroundOpacity = (state: RootState): boolean =>
  getCurrentColorCategories(state).every(({ properties }) => properties.backgroundOpacity !== undefined)

/** The gradients that all selected elements can have; nothing when one of them can have none. */
export function getSupportedGradientType(state: RootState): readonly GradientKind[] | undefined {
  const kinds = getSelectedElements(state).map(element =>
    getGradientSupportedType(element.type, getProgressBarType(element)),
  )
  return kinds.includes(undefined) ? undefined : kinds.toSorted((a = [], b = []) => a.length - b.length)[0]
}

/** Whether the colour dialog wants the gradient to be shaped on the canvas, and all selected elements have one. */
export function hasGradientHandles(state: RootState): boolean {
  const kinds = getGradientColorTypes(state)
  return isShowGradientColorController(state) && kinds.length > 0 && !kinds.includes('solid')
}
