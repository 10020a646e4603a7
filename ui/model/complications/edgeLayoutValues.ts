/*
 * Four tables of constants place the bars, icons and curved texts of an edge slot, and they have
 * to be read together, since the parts of one layout share the rim. Angles count clockwise from
 * the top, and a sweep runs from its start in the row's direction: the left bar goes from 235 to
 * 305, around 270, and the right one back from 125 to 55, around 90. Adding a bar's position to
 * its centre gives the middle of the face as seen from the slot, 2.5 + 222.5 = 225 across for
 * 'left'. Bars of one position agree on it to a fraction of a pixel.
 */
import type { ComplicationField } from '../../../share/types/category'
import type { EdgePosition } from '../../../share/types/element'
import type { TextAlign, TurnDirection } from '../../../share/types/propertyValues'
import type { ComplicationLayoutName } from './complicationLayoutParts'

// Made for a face of 450 by 450 pixels, whose rim the parts of an edge slot follow. Positions are relative to the
// slot, centres to the part. The boxes and centres of bars and texts are computed again when a slot is added.

type EdgeBarRow = readonly [
  layout: ComplicationLayoutName,
  position: EdgePosition,
  x: number,
  y: number,
  width: number,
  height: number,
  start: number,
  sweep: number,
  centerX: number,
  centerY: number,
  direction: TurnDirection,
]
// layout, position, x, y, width, height, start, sweep, centre x, centre y, direction
export const edgeBarRows: readonly EdgeBarRow[] = [
  ['rangedValue', 'left', 2.5, 9.4, 56.6, 255.2, 235, 70, 222.5, 127.62, 'CW'],
  ['rangedValue', 'right', 12.9, 9.4, 56.6, 255.2, 125, 70, -165.88, 127.62, 'CCW'],
  ['rangedValue', 'leftTop', 2.4, 2.4, 194.2, 194.2, 277.5, 75, 220.59, 220.59, 'CW'],
  ['rangedValue', 'leftBottom', 2.4, 1.4, 194.2, 194.2, 187.5, 75, 220.59, -26.43, 'CW'],
  ['rangedValue', 'rightTop', 1.4, 2.4, 194.2, 194.2, 7.5, 75, -26.43, 220.59, 'CW'],
  ['rangedValue', 'rightBottom', 1.4, 1.4, 194.2, 194.2, 97.5, 75, -26.43, -26.43, 'CW'],
  ['rangeIcon', 'left', 2.5, 51.9, 56.6, 212.8, 235, 57.5, 222.5, 85.15, 'CW'],
  ['rangeIcon', 'right', 13, 52, 56.6, 212.8, 125, 57.5, -165.88, 85.15, 'CCW'],
  ['rangeIcon', 'leftTop', 10.8, 2.4, 185.8, 159.7, 287.5, 65, 212.2, 220.59, 'CW'],
  ['rangeIcon', 'leftBottom', 2.4, 1.4, 159.7, 185.8, 197.5, 65, 220.59, -26.43, 'CW'],
  ['rangeIcon', 'rightTop', 35.9, 10.8, 159.7, 185.8, 17.5, 65, -60.89, 212.2, 'CW'],
  ['rangeIcon', 'rightBottom', 1.4, 35.9, 185.8, 159.7, 107.5, 65, -26.43, -60.89, 'CW'],
  ['rangeText', 'left', 2.5, 9.4, 56.6, 137.3, 267.5, 37.5, 222.5, 127.62, 'CW'],
  ['rangeText', 'right', 12.9, 9.4, 56.6, 137.3, 92.5, 37.5, -165.88, 127.62, 'CCW'],
  ['rangeText', 'leftTop', 2.4, 65.7, 77.4, 130.9, 277.5, 37.5, 220.59, 157.33, 'CW'],
  ['rangeText', 'leftBottom', 65.7, 118.2, 130.9, 77.4, 187.5, 37.5, 157.33, -143.18, 'CW'],
  ['rangeText', 'rightTop', 1.4, 2.4, 130.9, 77.4, 7.5, 37.5, -26.43, 220.59, 'CW'],
  ['rangeText', 'rightBottom', 118.2, 1.4, 77.4, 130.9, 97.5, 37.5, -143.18, -26.43, 'CW'],
  ['rangeTextTitle', 'left', 2.5, 9.4, 56.6, 137.3, 267.5, 37.5, 222.5, 127.62, 'CW'],
  ['rangeTextTitle', 'right', 12.9, 9.4, 56.6, 137.3, 92.5, 37.5, -165.88, 127.62, 'CCW'],
  ['rangeTextTitle', 'leftTop', 2.4, 65.7, 77.4, 130.9, 277.5, 37.5, 220.59, 157.33, 'CW'],
  ['rangeTextTitle', 'leftBottom', 65.7, 118.2, 130.9, 77.4, 187.5, 37.5, 157.33, -143.18, 'CW'],
  ['rangeTextTitle', 'rightTop', 1.4, 2.4, 130.9, 77.4, 7.5, 37.5, -26.43, 220.59, 'CW'],
  ['rangeTextTitle', 'rightBottom', 118.2, 1.4, 77.4, 130.9, 97.5, 37.5, -143.18, -26.43, 'CW'],
  ['rangeIconText', 'left', 2.5, 51.9, 35.4, 133.3, 257.5, 35, 222.5, 85.15, 'CW'],
  ['rangeIconText', 'right', 34.1, 51.9, 35.4, 133.3, 102.5, 35, -187.09, 85.15, 'CCW'],
  ['rangeIconText', 'leftTop', 10.8, 30.3, 111, 131.8, 287.5, 42.5, 212.2, 192.69, 'CW'],
  ['rangeIconText', 'leftBottom', 30.3, 76.2, 131.8, 111, 197.5, 42.5, 192.69, -101.25, 'CW'],
  ['rangeIconText', 'rightTop', 35.9, 10.8, 131.8, 111, 17.5, 42.3, -60.89, 212.2, 'CW'],
  ['rangeIconText', 'rightBottom', 76.3, 35.9, 111, 131.8, 107.5, 42.5, -101.25, -60.89, 'CW'],
]

/** The point about which an icon turns, in per cent of its size. */
type Pivot = readonly [x: number, y: number]
/**
 * An icon is placed beside the middle of a side and then turned about the middle of the face. For
 * an icon 32 wide, 703.125 per cent is 225, the radius of the face, and -603.125 per cent is -193,
 * which is 225 from the opposite edge. So 'left' turns about 0 + 225 = 225, as its bar does, and
 * 31.25 degrees past 270 puts it at 301.25, just before the text that starts at 295. The two sets
 * differ for the bottom corners only, where text and bar start at opposite ends of the arc.
 */
type EdgeIconRow = readonly [
  position: EdgePosition,
  textX: number,
  textY: number,
  textRotation: number,
  textPivot: Pivot,
  rangeX: number,
  rangeY: number,
  rangeRotation: number,
  rangePivot: Pivot,
]
// position; x, y, rotation, pivot in the short-text layouts; the same in the range layouts
export const edgeIconRows: readonly EdgeIconRow[] = [
  ['left', 0, 121, 31.25, [703.125, 50], 0, 121, 31.25, [703.125, 50]],
  ['right', 40, 121, 328.75, [-603.125, 50], 40, 121, 328.75, [-603.125, 50]],
  ['leftTop', -2, 207, 8.75, [703.125, 50], -2, 207, 8.75, [703.125, 50]],
  ['leftBottom', 207, 168, 81.25, [50, -603.125], 207, 168, 8.75, [50, -603.125]],
  ['rightTop', -41, -2, 8.75, [50, 703.125], -41, -2, 8.75, [50, 703.125]],
  ['rightBottom', -41, 168, -7.54, [50, -603.125], 168, -41, 8.75, [-603.125, 50]],
]

/**
 * One row places one text, so layouts with a title have two rows for each position. The title
 * comes first along the reading direction and ends 2.5 degrees before the text: on the left it
 * runs from 307.5 down to 272.5, and the text starts at 270. Moving a start or sweep therefore
 * means checking the other row too. Layouts with an icon start 12.5 degrees later at 'left' and
 * 'right' and 10 degrees later in the corners, which leaves room for it. The direction changes
 * with the position, so that texts along the bottom are not upside down.
 */
type EdgeShortTextRow = readonly [
  layout: ComplicationLayoutName,
  position: EdgePosition,
  part: ComplicationField,
  x: number,
  y: number,
  start: number,
  sweep: number,
  direction: TurnDirection,
]
// layout, position, part, x, y, start, sweep, direction
export const edgeShortTextRows: readonly EdgeShortTextRow[] = [
  ['shortText', 'left', 'shortText', 1, 0.6, 307.5, 75, 'CCW'],
  ['shortText', 'right', 'shortText', 4.9, 0.6, 52.5, 75, 'CW'],
  ['shortText', 'leftTop', 'shortText', -0.1, -0.1, 275, 80, 'CW'],
  ['shortText', 'leftBottom', 'shortText', -0.1, -7.7, 265, 80, 'CCW'],
  ['shortText', 'rightTop', 'shortText', -7.7, -0.1, 5, 80, 'CW'],
  ['shortText', 'rightBottom', 'shortText', -7.7, -7.7, 175, 80, 'CCW'],
  ['shortTextIcon', 'left', 'shortText', 1, 42.3, 295, 60, 'CCW'],
  ['shortTextIcon', 'right', 'shortText', 10, 42.3, 65, 60, 'CW'],
  ['shortTextIcon', 'leftTop', 'shortText', 6.6, 0.9, 285, 67.5, 'CW'],
  ['shortTextIcon', 'leftBottom', 'shortText', 6.6, 26.5, 255, 67.5, 'CCW'],
  ['shortTextIcon', 'rightTop', 'shortText', 26.5, 6.6, 15, 67.5, 'CW'],
  ['shortTextIcon', 'rightBottom', 'shortText', 26.5, 1, 165, 67.5, 'CCW'],
  ['shortTextTitle', 'left', 'shortText', 1, 137, 270, 35, 'CCW'],
  ['shortTextTitle', 'left', 'shortTitle', 1.2, 0.6, 307.5, 35, 'CCW'],
  ['shortTextTitle', 'right', 'shortText', 10, 137, 90, 35, 'CW'],
  ['shortTextTitle', 'right', 'shortTitle', 4.9, 0.6, 52.5, 35, 'CW'],
  ['shortTextTitle', 'leftTop', 'shortText', 64.6, -0.1, 315, 40, 'CW'],
  ['shortTextTitle', 'leftTop', 'shortTitle', -0.1, 71.7, 275, 37.5, 'CW'],
  ['shortTextTitle', 'leftBottom', 'shortText', 64.6, 115.7, 225, 40, 'CCW'],
  ['shortTextTitle', 'leftBottom', 'shortTitle', -0.1, -7.7, 265, 37.5, 'CCW'],
  ['shortTextTitle', 'rightTop', 'shortText', 115.7, 64.6, 45, 40, 'CW'],
  ['shortTextTitle', 'rightTop', 'shortTitle', -7.7, -0.1, 5, 37.5, 'CW'],
  ['shortTextTitle', 'rightBottom', 'shortText', 115.7, -7.7, 135, 40, 'CCW'],
  ['shortTextTitle', 'rightBottom', 'shortTitle', -7.7, 121.7, 175, 37.5, 'CCW'],
  ['shortTextIconTitle', 'left', 'shortText', 1, 137, 270, 35, 'CCW'],
  ['shortTextIconTitle', 'left', 'shortTitle', 1.2, 42.3, 295, 22.5, 'CCW'],
  ['shortTextIconTitle', 'right', 'shortText', 10, 137, 90, 35, 'CW'],
  ['shortTextIconTitle', 'right', 'shortTitle', 27.4, 42.3, 65, 22.5, 'CW'],
  ['shortTextIconTitle', 'leftTop', 'shortText', 64.6, -0.1, 315, 40, 'CW'],
  ['shortTextIconTitle', 'leftTop', 'shortTitle', 6.6, 71.7, 285, 27.5, 'CW'],
  ['shortTextIconTitle', 'leftBottom', 'shortText', 64.6, 115.7, 225, 40, 'CCW'],
  ['shortTextIconTitle', 'leftBottom', 'shortTitle', 6.6, 26.5, 255, 27.5, 'CCW'],
  ['shortTextIconTitle', 'rightTop', 'shortText', 115.7, 64.6, 45, 40, 'CW'],
  ['shortTextIconTitle', 'rightTop', 'shortTitle', 26.5, 6.6, 15, 27.5, 'CW'],
  ['shortTextIconTitle', 'rightBottom', 'shortText', 115.7, -7.7, 135, 40, 'CCW'],
  ['shortTextIconTitle', 'rightBottom', 'shortTitle', 26.5, 121.7, 165, 27.5, 'CCW'],
]

/**
 * These texts share the rim with a bar, so their angles depend on the bar rows of the same layout
 * and position. In rangeText on the left, the bar covers 267.5 to 305 and the text runs from 262.5
 * down to 232.5, 5 degrees away. The alignment pulls a lone text towards the bar: 'start' where
 * its arc begins there, 'end' where it finishes there. The centre follows from the ring: half of
 * 448 is 224, and 224 times the cosine of 7.5 degrees, the distance of 262.5 from 270, is 222.08.
 * Swapped number columns would still compile.
 */
type EdgeRangeTextRow = readonly [
  layout: ComplicationLayoutName,
  position: EdgePosition,
  part: ComplicationField,
  x: number,
  y: number,
  width: number,
  height: number,
  align: TextAlign,
  ringWidth: number,
  ringHeight: number,
  start: number,
  sweep: number,
  centerX: number,
  centerY: number,
  direction: TurnDirection,
]
// layout, position, part, x, y, width, height, align, ring width, ring height, start, sweep, centre x, centre y, direction
// biome-ignore format: one row a line
export const edgeRangeTextRows: readonly EdgeRangeTextRow[] = [
  ['rangeText', 'left', 'shortText', 2.9, 163, 64.2, 110.4, 'start', 448, 448, 262.5, 30, 222.08, -25.975, 'CCW'],
  ['rangeText', 'right', 'shortText', 4.9, 163, 64.2, 110.4, 'end', 448, 448, 127.5, 30, -157.88, -25.975, 'CCW'],
  ['rangeText', 'leftTop', 'shortText', 79, -0.1, 126.6, 70.7, 'start', 448, 448, 320, 35, 143.98, 223.15, 'CW'],
  ['rangeText', 'leftBottom', 'shortText', -0.1, -7.7, 70.7, 126.6, 'end', 448, 448, 265, 35, 223.15, -17.344, 'CCW'],
  ['rangeText', 'rightTop', 'shortText', 127.4, 79, 70.7, 126.6, 'start', 448, 448, 50, 35, -152.44, 143.98, 'CW'],
  ['rangeText', 'rightBottom', 'shortText', -7.7, 127.4, 126.6, 70.7, 'end', 448, 448, 175, 35, -17.344, -152.44, 'CCW'],
  ['rangeTextTitle', 'left', 'shortText', 18.1, 213.2, 49.1, 60.2, 'start', 448, 448, 247.5, 15, 206.95, -76.154, 'CCW'],
  ['rangeTextTitle', 'left', 'shortTitle', 2.9, 163, 35.1, 50.6, 'start', 448, 448, 262.5, 12.5, 222.08, -25.975, 'CCW'],
  ['rangeTextTitle', 'right', 'shortText', 30.9, 163, 38.2, 59.7, 'end', 448, 448, 112.5, 15, -183.852, -25.975, 'CCW'],
  ['rangeTextTitle', 'right', 'shortTitle', 4.9, 221.1, 45.1, 52.3, 'end', 448, 448, 127.5, 12.5, -157.88, -84.1, 'CCW'],
  ['rangeTextTitle', 'leftTop', 'shortText', 137.3, -0.1, 68.4, 39.3, 'start', 448, 448, 337.5, 17.5, 85.72, 223.15, 'CW'],
  ['rangeTextTitle', 'leftTop', 'shortTitle', 79, 20, 59.9, 50.6, 'start', 448, 448, 320, 15, 143.98, 203.01, 'CW'],
  ['rangeTextTitle', 'leftBottom', 'shortText', 16.1, 51.2, 54.5, 67.8, 'end', 448, 448, 247.5, 17.5, 206.95, -76.154, 'CCW'],
  ['rangeTextTitle', 'leftBottom', 'shortTitle', -0.1, -7.7, 36.1, 59.3, 'end', 448, 448, 265, 15, 223.15, -17.344, 'CCW'],
  ['rangeTextTitle', 'rightTop', 'shortText', 158.9, 137.3, 39.3, 68.4, 'start', 448, 448, 67.5, 17.5, -183.85, 85.72, 'CW'],
  ['rangeTextTitle', 'rightTop', 'shortTitle', 127.3, 79, 50.6, 59.9, 'start', 448, 448, 50, 15, -152.44, 143.98, 'CW'],
  ['rangeTextTitle', 'rightBottom', 'shortText', 51.2, 127.4, 67.8, 54.5, 'end', 448, 448, 157.5, 17.5, -76.154, -152.44, 'CCW'],
  ['rangeTextTitle', 'rightBottom', 'shortTitle', -7.7, 162, 59.3, 36.1, 'end', 448, 448, 175, 15, -17.34, -187, 'CCW'],
  ['rangeIconText', 'left', 'shortText', 9.9, 192.7, 57.2, 80.7, 'start', 448, 448, 253.75, 21.25, 215.05, -55.686, 'CCW'],
  ['rangeIconText', 'right', 'shortText', 4.9, 192.7, 57.2, 80.7, 'end', 448, 448, 127.5, 21.25, -157.88, -55.686, 'CCW'],
  ['rangeIconText', 'leftTop', 'shortText', 123.9, -0.1, 81.7, 44.7, 'start', 448, 448, 333.75, 21.25, 99.07, 223.15, 'CW'],
  ['rangeIconText', 'leftBottom', 'shortText', -0.1, -7.7, 44.7, 81.7, 'end', 448, 448, 265, 21.25, 223.15, -17.344, 'CCW'],
  ['rangeIconText', 'rightTop', 'shortText', 153.5, 123.9, 44.7, 81.7, 'start', 448, 448, 63.75, 21.25, -174.48, 99.07, 'CW'],
  ['rangeIconText', 'rightBottom', 'shortText', -7.7, 152.6, 82.1, 44.8, 'end', 450, 450, 175, 21.25, -17.257, -177.58, 'CCW'],
]
