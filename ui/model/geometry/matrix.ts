import type { AffineMatrix, Point } from '../../../share/types/geometry'

/** The product of matrices, of which the last is applied first, as points are multiplied from the right. */
export function compose(...matrices: readonly AffineMatrix[]): AffineMatrix {
  return matrices.reduce(multiply)
}

export const translation = ({ x, y }: Point): AffineMatrix => ({ a: 1, b: 0, c: 0, d: 1, e: x, f: y })

export function scalingAbout({ x, y }: Point, scale: Point): AffineMatrix {
  return { a: scale.x, b: 0, c: 0, d: scale.y, e: x - scale.x * x, f: y - scale.y * y }
}

/** The matrix of a turn, clockwise on the screen, whose y axis points down. */
export function rotationAbout({ x, y }: Point, radians: number): AffineMatrix {
  const cos = Math.cos(radians)
  const sin = Math.sin(radians)
  return { a: cos, b: sin, c: -sin, d: cos, e: x - cos * x + sin * y, f: y - sin * x - cos * y }
}

export function invert({ a, b, c, d, e, f }: AffineMatrix): AffineMatrix {
  const determinant = a * d - b * c
  return {
    a: d / determinant,
    b: -b / determinant,
    c: -c / determinant,
    d: a / determinant,
    e: (c * f - d * e) / determinant,
    f: (b * e - a * f) / determinant,
  }
}

export function applyMatrix({ a, b, c, d, e, f }: AffineMatrix, { x, y }: Point): Point {
  return { x: a * x + c * y + e, y: b * x + d * y + f }
}

export function isSameMatrix(one: AffineMatrix, other: AffineMatrix): boolean {
  return (
    one.a === other.a &&
    one.b === other.b &&
    one.c === other.c &&
    one.d === other.d &&
    one.e === other.e &&
    one.f === other.f
  )
}

function multiply(one: AffineMatrix, other: AffineMatrix): AffineMatrix {
  return {
    a: one.a * other.a + one.c * other.b,
    b: one.b * other.a + one.d * other.b,
    c: one.a * other.c + one.c * other.d,
    d: one.b * other.c + one.d * other.d,
    e: one.a * other.e + one.c * other.f + one.e,
    f: one.b * other.e + one.d * other.f + one.f,
  }
}
