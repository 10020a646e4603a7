/*
 * Holds a starting gradient for each kind, built from four shared opaque colours. The records are
 * frozen in depth, so code that wants to edit one must clone it first.
 */
import type { GradientColors, GradientDatas, RgbaColor } from '../../../share/types/color'
import { deepFreeze } from '../../../share/util/deepFreeze'

const opaque = (r: number, g: number, b: number): RgbaColor => ({ r, g, b, a: 255 })
const green = opaque(33, 255, 0)
const yellow = opaque(250, 255, 0)
const orange = opaque(255, 77, 0)
const violet = opaque(164, 64, 255)

/**
 * Weights are percentages, one for the colour at the same index. The sweep ends with the green it
 * starts with, so that no hard edge shows where 360 degrees meets 0.
 */
export const DefaultGradientColors: GradientDatas = deepFreeze({
  linear: {
    colors: [green, orange, violet],
    weights: [0, 50, 100],
    startPos: { value: { x: 0, y: 50 } },
    endPos: { value: { x: 100, y: 50 } },
  },
  radial: {
    colors: [green, yellow, orange],
    weights: [0, 25, 50],
    centerPos: { value: { x: 50, y: 50 } },
    radius: { value: 100 },
  },
  sweep: {
    colors: [green, yellow, orange, violet, green],
    weights: [0, 25, 50, 75, 100],
    centerPos: { value: { x: 50, y: 50 } },
    startAngle: { value: 0 },
    endAngle: { value: 360 },
  },
})

/** The gradients that a colour or stroke gets a copy of when a gradient is first chosen for it. */
export const DefaultGradientColorDataValue: GradientColors = deepFreeze({ gradientDatas: DefaultGradientColors })
