import type { ColorPart, RgbaColor } from '../../../share/types/color'
import type { DataSources } from '../../../share/types/dataSources'
import { ColorWhite, convertOpacity, isEqualRgb, multiplyColor } from '../../../share/util/colors'
import { clamp } from '../../../share/util/math'
import { convertGyro } from '../../data/expression/previewValues'
import type { ElementRecord } from '../../store/elementRecords'
import { getTilt } from './tilt'

/** The layers in an opened mask are drawn fainter. */
const OPENED_OPACITY = 0.7

/** An element, or the part of one that has its colours. */
type Colored = Pick<ElementRecord, 'categories'>

export const getOwnColor = ({ categories }: Colored, part: ColorPart = 'color'): RgbaColor =>
  categories[part]?.properties.color.value ?? ColorWhite

/** An element's own colour in the tint that containers and theme give. The opacity is written by itself. */
export function blendColor(color: RgbaColor, tint: RgbaColor): RgbaColor {
  const { r, g, b } = isEqualRgb(tint, ColorWhite) ? color : multiplyColor(tint, color, false)
  return { r, g, b, a: 255 }
}

export const isOpacityLive = ({ categories }: Colored, part: ColorPart = 'color'): boolean =>
  Boolean(categories[part]?.properties.color.expression || categories.gyro?.properties.enabled.value)

/** The opacity from 0 to 1. A clock that blinks leaves the expression to its colon. */
export function getOpacity(
  element: Colored,
  moment: DataSources | undefined,
  { part = 'color', isOpened = false, ignoresExpression = false }: OpacityOptions = {},
): number {
  const { categories } = element
  const value = convertOpacity(getOwnColor(element, part).a)
  const stored = categories[part]?.properties.color.expression
  const expression = typeof stored === 'string' && !ignoresExpression ? stored : undefined
  const percent = moment
    ? convertGyro({ value, expression, gyro: getTilt(categories.gyro, 'opacity', moment) }, moment)
    : value
  return (clamp(percent, 0, 100) / 100) * (isOpened ? OPENED_OPACITY : 1)
}
export type OpacityOptions = { part?: ColorPart; isOpened?: boolean; ignoresExpression?: boolean }
