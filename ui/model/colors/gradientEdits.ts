/*
 * Applies colour choices to the fill or outline of an element, in place. The gradient edits go
 * through getEditableGradient, which fills in a missing type and missing gradients before it
 * returns the record of the kind in force; for a solid colour it returns nothing, and no stop or
 * place changes. Edits of stops end with updateSweepCenterPos, whereas setGradientControl stores a
 * given centre without calling it afterwards.
 */
import type { GradientProperties } from '../../../share/types/category'
import type {
  ColorPart,
  ColorType,
  GradientData,
  GradientPoint,
  GradientStops,
  RgbaColor,
} from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import type { Property } from '../../../share/types/property'
import { deepClone } from '../../../share/util/objects'
import { getGradientDatas } from '../elements/derivedAccessors'
import { updateElementProperty } from '../elements/elementProperties'
import { updateSweepCenterPos } from '../geometry/sweepCenter'
import { DefaultGradientColorDataValue } from './gradientDefaults'
import { isGradientType } from './gradients'

export type GradientStop = Pick<GradientPoint, 'index'> & Partial<GradientPoint>
/** The points and lengths of a gradient that the handles on the canvas have moved. */
export type GradientControl = {
  /**
   * Linear gradients have the start and end, radial ones the centre and radius, sweeps the centre
   * and the two angles.
   */
  startPos?: Property<Point>
  endPos?: Property<Point>
  centerPos?: Property<Point>
  radius?: Property<number>
  startAngle?: Property<number>
  endAngle?: Property<number>
}

export function setSolidColor(element: Element, part: ColorPart, color: RgbaColor): void {
  updateElementProperty(element, part, 'colorType', 'solid')
  updateElementProperty(element, part, 'color', color)
}

/** Chooses a solid colour or a kind of gradient. The other gradients keep their settings. */
export function setColorType(element: Element, part: ColorPart, colorType: ColorType): void {
  const properties = getColorProperties(element, part)
  if (properties) {
    // Runs for 'solid' as well, so the gradients are already there at a later switch to one of
    // them.
    addGradients(element, properties)
    properties.colorType ??= { value: colorType }
  }
  updateElementProperty(element, part, 'colorType', colorType)
}

export function setGradientStops(element: Element, part: ColorPart, { colors, weights }: GradientStops): void {
  editGradient(element, part, gradient => {
    // The gradient takes over the caller's arrays without a copy, and setGradientStop writes into
    // them later, so the caller should not go on using them.
    gradient.colors = colors
    gradient.weights = weights
  })
}

export function setGradientStop(element: Element, part: ColorPart, { index, color, weight }: GradientStop): void {
  editGradient(element, part, ({ colors, weights }) => {
    // An index past the end is ignored: with three stops, index 3 changes nothing, and the two
    // lists keep their lengths.
    if (color && index in colors) {
      colors[index] = color
    }
    // Compared with undefined because 0 is a valid weight.
    if (weight !== undefined && index in weights) {
      weights[index] = weight
    }
  })
}

/** Sets those of the points and lengths that the gradient in force has. */
export function setGradientControl(element: Element, part: ColorPart, control: GradientControl): void {
  // The cast gives one view of all three kinds. A field that the kind lacks reads as undefined and
  // is skipped below, such as the radius for a linear gradient.
  const gradient = getEditableGradient(element, part) as GradientControl | undefined
  for (const key of ['startPos', 'endPos', 'centerPos'] as const) {
    const [own, given] = [gradient?.[key], control[key]]
    if (own && given) {
      own.value = { x: given.value.x, y: given.value.y }
    }
  }
  for (const key of ['radius', 'startAngle', 'endAngle'] as const) {
    const [own, given] = [gradient?.[key], control[key]]
    if (own && given) {
      own.value = given.value
    }
  }
}

function editGradient(element: Element, part: ColorPart, edit: (gradient: GradientData) => void): void {
  const gradient = getEditableGradient(element, part)
  if (gradient) {
    edit(gradient)
  }
  updateSweepCenterPos(element)
}

/** The gradient in force; nothing for a solid colour. A colour without a kind becomes linear with its first edit. */
function getEditableGradient(element: Element, part: ColorPart): GradientData | undefined {
  const properties = getColorProperties(element, part)
  if (!properties) {
    return undefined
  }
  properties.colorType ??= { value: 'linear' }
  addGradients(element, properties)
  const kind = properties.colorType.value
  return isGradientType(kind) ? getGradientDatas({ properties })?.[kind] : undefined
}

function addGradients(element: Element, properties: GradientProperties): void {
  if (!properties.gradientColors) {
    // The shared default is frozen and an edit of it would throw, hence the clone.
    properties.gradientColors = { value: deepClone(DefaultGradientColorDataValue) }
    updateSweepCenterPos(element)
  }
}

/** An element without an outline takes the edit for its fill. */
function getColorProperties({ categories }: Element, part: ColorPart): GradientProperties | undefined {
  return ((part === 'stroke' && categories.stroke) || categories.color)?.properties
}
