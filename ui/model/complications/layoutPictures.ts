import type { ComplicationSlotType, EdgePosition, Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import { getPointOnArc } from '../../../share/util/angles'
import { memoize } from '../../../share/util/memoize'
import { deepClone } from '../../../share/util/objects'
import { updateBounds } from '../geometry/circularElements'
import { getPlacement } from '../geometry/elementMatrices'
import { getAbsolutePoint, getAbsolutePoints, goAround } from '../geometry/geometry'
import { getRing, isCurvedText } from '../geometry/rings'
import { type ComplicationLayoutName, complicationLayoutParts } from './complicationLayoutParts'
import { makeComplicationLayout } from './complicationLayouts'
import { getSlotElement } from './complicationSlotTemplates'

/** A slot's layout in a few strokes: texts as lines, pictures as frames, bars with their track. */
export type LayoutPicture = {
  /** The size of the slot, whose corner is the origin. */
  width: number
  height: number
  strokes: readonly { kind: 'text' | 'title' | 'image' | 'bar' | 'track'; path: string }[]
}

/** The picture of a layout; nothing where it has no parts of its own. */
export const getLayoutPicture = memoize(
  (layout: string, shape: ComplicationSlotType, position?: EdgePosition): LayoutPicture | undefined => {
    if (!(layout in complicationLayoutParts)) {
      return undefined
    }
    const { width, height } = getPlacement(getSlotElement(shape, position))
    const parts = deepClone(listParts(layout as ComplicationLayoutName, shape, position))
    for (const part of parts.filter(isCurvedText)) {
      updateBounds(part)
    }
    return { width, height, strokes: parts.flatMap(drawPart) }
  },
)

function listParts(
  layout: ComplicationLayoutName,
  shape: ComplicationSlotType,
  position?: EdgePosition,
): readonly Element[] {
  // New edge slots lack this layout, so there are no places for its parts.
  if (shape === 'edge' && layout === 'rangeIconTextTitle') {
    const title = makeComplicationLayout('rangeTextTitle', shape, position).elements.slice(-1)
    return [...makeComplicationLayout('rangeIconText', shape, position).elements, ...title]
  }
  return makeComplicationLayout(layout, shape, position).elements
}

const FILLED_SHARE = 0.6

function drawPart(part: Element): LayoutPicture['strokes'] {
  const field = part.complicationField ?? ''
  if (part.categories.progressBarType) {
    return [
      { kind: 'track', path: drawLine(part, 0, 1) },
      { kind: 'bar', path: drawLine(part, 0, FILLED_SHARE) },
    ]
  }
  if (part.categories.image) {
    return [{ kind: 'image', path: `${toPath(goAround(getAbsolutePoints(part)))}Z` }]
  }
  const [from, to] = getTextSpan(part)
  return [{ kind: field.endsWith('Title') ? 'title' : 'text', path: drawLine(part, from, to) }]
}

/** The shares of its box between which a text's line runs. It begins where the text is aligned. */
function getTextSpan(text: Element): readonly [from: number, to: number] {
  const length = text.complicationField?.endsWith('Title') ? 0.45 : 0.65
  switch (text.categories.textAppearance?.properties.textAlign.value) {
    case 'start':
      return [0.05, 0.05 + length]
    case 'end':
      return [0.95 - length, 0.95]
    default:
      return [0.5 - length / 2, 0.5 + length / 2]
  }
}

/** The number of straight pieces that make a curve. */
const CURVE_PIECES = 16

/** The line from one share of the part's length to another, in the middle of its thickness. */
function drawLine(part: Element, from: number, to: number): string {
  const ring = getRing(part)
  if (!ring) {
    const { width, height } = getPlacement(part)
    return toPath([from, to].map(share => getAbsolutePoint(part, { x: width * share, y: height / 2 })))
  }
  const sweep = ring.clockwise ? ring.sweepAngle.value : -ring.sweepAngle.value
  const getPoint = (share: number) =>
    getPointOnArc(
      ring.centerX.value,
      ring.centerY.value,
      (ring.width.value - ring.thickness) / 2,
      (ring.height.value - ring.thickness) / 2,
      ring.startAngle.value + sweep * share - 90,
    )
  const shares = Array.from({ length: CURVE_PIECES + 1 }, (_, step) => from + ((to - from) * step) / CURVE_PIECES)
  return toPath(shares.map(share => getAbsolutePoint(part, getPoint(share))))
}

const toPath = (points: readonly Point[]): string =>
  `M${points.map(({ x, y }) => `${x.toFixed(1)} ${y.toFixed(1)}`).join('L')}`
