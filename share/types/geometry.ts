export type Point = { x: number; y: number }
export type Size = { w: number; h: number }
export type Bound = { x: number; y: number; width: number; height: number }

/** Maps (x, y) to (a x + c y + e, b x + d y + f). */
export type AffineMatrix = { a: number; b: number; c: number; d: number; e: number; f: number }
