import type { TrimResult } from '../../../share/types/media'
import { toFixedNumber } from '../../../share/util/math'
import type { Attributes } from '../vocabulary'
import type { PartGeometry } from './partAttributes'

/**
 * The attributes that change when a picture has lost its transparent border, so that what is left stays
 * where it was. The geometry is the one that the part has without that.
 */
export function getTrimmedAttributes(geometry: PartGeometry, trimmed: TrimResult): Attributes {
  const { x, y, width, height, pivotX, pivotY } = geometry
  const horizontal = trimAxis(x, width, pivotX, trimmed.width, trimmed.trimOffsetLeft, trimmed.scaleX)
  const vertical = trimAxis(y, height, pivotY, trimmed.height, trimmed.trimOffsetTop, trimmed.scaleY)
  return {
    ...(horizontal && { x: horizontal.position, width: horizontal.length, pivotX: horizontal.pivot }),
    ...(vertical && { y: vertical.position, height: vertical.length, pivotY: vertical.pivot }),
  }
}

function trimAxis(
  position: number,
  length: number,
  pivot: number,
  pixels: number | undefined,
  cutOff = 0,
  scale = 1,
): { position?: number; length: number; pivot: number } | undefined {
  // At least 1 pixel, so that a thin line of a large picture stays in sight.
  const newLength = pixels ? Math.max(Math.round(pixels * scale), 1) : length
  if (newLength === length) {
    return undefined
  }
  const offset = cutOff * scale
  return {
    position: offset ? Math.round(position - offset) : undefined,
    length: newLength,
    pivot: getNewPivot(offset, newLength, pivot, length),
  }
}

/** The pivot as a share of the new length, as the format has it. It was per cent of the old one. */
function getNewPivot(offset: number, newLength: number, oldPivot: number, oldLength: number): number {
  return toFixedNumber(((oldPivot / 100) * oldLength + offset) / (newLength > 0 ? newLength : 1), 10 ** 7)
}
