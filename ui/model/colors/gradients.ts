/*
 * Recognises gradient records by their fields and tells which kinds of gradient an element can
 * show. getGradientDataType works out the kind from the place fields, and getGradientType turns a
 * failure to do so into an error. Support is looked up by element type through getKind and
 * narrowed to sweeps for elements that can show nothing else.
 */
import type {
  ColorType,
  GradientData,
  GradientKind,
  GradientPoint,
  GradientStops,
  LinearGradientData,
  RadialGradientData,
  RgbaColor,
  SweepGradientData,
} from '../../../share/types/color'
import type { ElementType } from '../../../share/types/element'
import type { BarType } from '../../../share/types/propertyValues'
import { colorToHex } from '../../../share/util/colors'
import { getKind } from '../elements/elementKinds'

export const GRADIDENT_COLORS: readonly GradientKind[] = ['linear', 'radial', 'sweep']

export const isGradientType = (text: unknown): text is GradientKind => GRADIDENT_COLORS.includes(text as GradientKind)

/**
 * Stops without a place pass too, although the guard names GradientData, so a value that passes
 * may still have no kind.
 */
export const isGradientDataType = (value: unknown): value is GradientData =>
  hasField(value, 'colors') && hasField(value, 'weights') && Array.isArray(value.colors) && Array.isArray(value.weights)

export const isGradientPointType = (value: unknown): value is GradientPoint =>
  hasField(value, 'index') && hasField(value, 'color') && hasField(value, 'weight')

export const isLinearGradientDataType = (value: unknown): value is LinearGradientData =>
  hasField(value, 'startPos') && hasField(value, 'endPos')

export const isRadialGradientDataType = (value: unknown): value is RadialGradientData =>
  hasField(value, 'centerPos') && hasField(value, 'radius')

export const isSweepGradientDataType = (value: unknown): value is SweepGradientData =>
  hasField(value, 'centerPos') && hasField(value, 'startAngle') && hasField(value, 'endAngle')

/** The kind of gradient, told by the record's fields; nothing for stops without a place. */
export function getGradientDataType(gradient: unknown): GradientKind | undefined {
  // Sweep comes first: a record with a centre, both angles and also a radius would otherwise be
  // taken for radial.
  if (isSweepGradientDataType(gradient)) {
    return 'sweep'
  }
  if (isRadialGradientDataType(gradient)) {
    return 'radial'
  }
  return isLinearGradientDataType(gradient) ? 'linear' : undefined
}

export function getGradientType(gradient: GradientData): GradientKind {
  const kind = getGradientDataType(gradient)
  if (!kind) {
    throw new Error(`Invalid gradient type (${JSON.stringify(gradient)})`)
  }
  return kind
}

/**
 * Throws for stops without a place, by way of getGradientType.
 */
export const getColorType = (color: RgbaColor | GradientData): ColorType =>
  isGradientDataType(color) ? getGradientType(color) : 'solid'

export const getGradientHexColors = (gradient: GradientData): string[] =>
  gradient.colors.map(color => colorToHex(color))

/**
 * Percentages become fractions, such as 25 to 0.25.
 */
export const getGradientWeights = (gradient: GradientData): number[] => gradient.weights.map(weight => weight / 100)

/**
 * Pairs each colour with its weight before sorting, so that the two stay together and the stored
 * arrays keep their order. Weights of 40 and 0 come out as 0 and 40; a colour without a weight
 * counts as 100.
 */
export function getOrderedGradientColorWeight({ colors, weights }: GradientStops) {
  return colors
    .map((color, index) => ({ color, weight: weights[index] ?? 100 }))
    .sort((one, other) => one.weight - other.weight)
}

export const isGradientSupportedElement = (type: ElementType): boolean =>
  (getKind(type)?.gradients ?? 'none') !== 'none'

export const isSweepOnlySupportedType = (type: ElementType, barType?: BarType): boolean =>
  getKind(type)?.gradients === 'sweep' || (type === 'progressBar' && barType === 'circular')

export const getGradientTypes = (sweepOnly: boolean): readonly GradientKind[] =>
  sweepOnly ? ['sweep'] : GRADIDENT_COLORS

/**
 * Gives undefined, not an empty list, when the element supports no gradient.
 */
export const getGradientSupportedType = (type: ElementType, barType?: BarType): readonly GradientKind[] | undefined =>
  isGradientSupportedElement(type) ? getGradientTypes(isSweepOnlySupportedType(type, barType)) : undefined

function hasField<Name extends string>(value: unknown, name: Name): value is Record<Name, unknown> {
  // typeof null is 'object' as well, and Object.hasOwn would throw on null.
  return typeof value === 'object' && value !== null && Object.hasOwn(value, name)
}
