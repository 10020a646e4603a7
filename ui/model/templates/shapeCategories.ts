/*
 * Holds the default categories for the place, size, corners, rotation, colour, stroke and arc of
 * elements, and the functions that fill them with concrete values. The constants made by
 * makeCategory act as templates. The placement, size and rotation functions hand one of them to
 * withValues together with bare values, which are not wrapped in a `value` record. The two colour
 * functions build their records by hand instead, the second on top of the first.
 */
import type {
  ArcCategory as Arc,
  ColorCategory as Color,
  DimensionCategory as Dimension,
  PlacementCategory as Placement,
  RotateCategory as Rotate,
} from '../../../share/types/category'
import type { RgbaColor } from '../../../share/types/color'
import { makeCategory, withValues } from './categoryRecord'
import {
  BooleanFalseProperty,
  BooleanTrueProperty,
  CapStyleProperty,
  CircularDirectionProperty,
  ColorProperty,
  HeightProperty,
  MatrixProperty,
  MovementEffectProperty,
  PivotProperty,
  PositionProperty,
  RadiusProperty,
  RotateDirectionProperty,
  RotationProperty,
  ScaleProperty,
  ThemeColorInfoProperty,
  ThicknessProperty,
  WidthProperty,
} from './properties'

export const PlacementCategory = makeCategory('placement', [true, true, true], {
  position: PositionProperty,
  movement: MovementEffectProperty,
})

/**
 * The common base of the size templates. Each variant spreads it first and then names what
 * differs; with the spread last, the base's `link` and `canToggleLink` would win over the
 * variant's.
 */
const dimension = {
  width: WidthProperty,
  height: HeightProperty,
  movement: MovementEffectProperty,
  scale: ScaleProperty,
  link: BooleanFalseProperty,
  canToggleLink: BooleanTrueProperty,
}
export const DimensionCategory = makeCategory('dimension', [true, true, true], dimension)
/**
 * Starts with width and height linked, but `canToggleLink` stays true from the base, so the
 * designer can still unlink them.
 */
export const LinkedDimensionCategory = makeCategory('dimension', [true, true, true], {
  ...dimension,
  link: BooleanTrueProperty,
})
/** The size of an element whose width and height the designer can't unlink. */
export const FixedLinkedDimensionCategory = makeCategory('dimension', [true, true, true], {
  ...dimension,
  link: BooleanTrueProperty,
  canToggleLink: BooleanFalseProperty,
})
/**
 * Adds a `thickness`, which the other sizes lack, and replaces the width. The height is still that
 * of HeightProperty, so callers who need a circle have to give both.
 */
export const CircularDimensionCategory = makeCategory('dimension', [true, true, true], {
  ...dimension,
  width: { value: 100 },
  link: BooleanTrueProperty,
  thickness: { value: 10 },
})

export const CornerCategory = makeCategory('corner', [true, true, true], { radius: RadiusProperty })

export const RotateCategory = makeCategory('rotate', [true, true, true], {
  rotation: RotationProperty,
  movement: MovementEffectProperty,
  movementDirection: RotateDirectionProperty,
  pivot: PivotProperty,
})

/** Kept in step with placement, dimension and rotation; the designer never sees it. */
export const MatrixCategory = makeCategory('matrix', [false, true, false], { matrix: MatrixProperty })

export const ColorCategory = makeCategory('color', [true, true, true], {
  color: ColorProperty,
  movement: MovementEffectProperty,
})

export const StrokeCategory = makeCategory('stroke', [true, true, true], {
  thickness: ThicknessProperty,
  color: ColorProperty,
  themeColorInfo: ThemeColorInfoProperty,
})

/**
 * The default is a full turn: a sweep of 360 from angle 0, centred at 50, 50 with a size of 100,
 * so it spans 0 to 100 on both axes.
 */
export const ArcCategory: Arc = makeCategory('arc', [true, true, true], {
  centerX: { value: 50 },
  centerY: { value: 50 },
  width: { value: 100 },
  height: { value: 100 },
  link: BooleanTrueProperty,
  startAngle: { value: 0 },
  sweepAngle: { value: 360 },
  direction: CircularDirectionProperty,
})

export function PlacementCategoryWithValue(x: number, y: number): Placement {
  return withValues(PlacementCategory, { position: { x, y } })
}

export function DimensionCategoryWithValue(width: number, height: number): Dimension {
  return withValues(DimensionCategory, { width, height })
}

export function LinkedDimensionCategoryWithValue(width: number, height: number): Dimension {
  return withValues(LinkedDimensionCategory, { width, height })
}

export function CircularDimensionCategoryWithValue(radius: number, thickness: number): Dimension {
  // The size is a diameter, so the radius is doubled: radius 40 and thickness 6 give a width and
  // height of 80 and a thickness of 6. Going through the progress bar's function also gives the
  // result a `cap`.
  return CircularProgressBarDimensionCategoryWithValue(2 * radius, 2 * radius, thickness)
}

export function LinearProgressBarDimensionCategoryWithValue(width: number, height: number): Dimension {
  // `cap` is not among the properties of the template; it is added here. The bare `.value` is
  // passed because withValues takes values, not property records.
  return withValues(DimensionCategory, { width, height, cap: CapStyleProperty.value })
}

export function CircularProgressBarDimensionCategoryWithValue(
  width: number,
  height: number,
  thickness: number,
): Dimension {
  return withValues(CircularDimensionCategory, { width, height, thickness, cap: CapStyleProperty.value })
}

/** The angle in degrees, the pivot in per cent of the element's size. */
export function RotateCategoryWithValue(rotation: number, pivotX: number, pivotY: number): Rotate {
  return withValues(RotateCategory, { rotation, pivot: { x: pivotX, y: pivotY } })
}

/** A colour without an `enabled` flag, which counts as enabled. */
export function ColorCategoryWithColor(color: RgbaColor): Color {
  // The colour and the movement record are copied, so a later change to the result's colour does
  // not reach the caller's object.
  return {
    type: 'color',
    isExpanded: true,
    visibility: true,
    properties: { color: { value: { ...color } }, movement: { ...MovementEffectProperty } },
  }
}

/** The colour of a progress bar. The opacity, in per cent, is that of its unfilled track. */
export function ColorCategoryWithBackgroundOpacity(color: RgbaColor, opacity: number): Color {
  // Takes the flags apart from the properties so that they carry over unchanged, with `enabled`
  // still absent. The properties can be reused without another copy, since the call has just made
  // them.
  const { properties, ...flags } = ColorCategoryWithColor(color)
  return {
    ...flags,
    properties: { color: properties.color, backgroundOpacity: { value: opacity }, movement: properties.movement },
  }
}
