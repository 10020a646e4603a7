/** A `place` is in pixels of the screen from the edge of the canvas. */
export type GridLine = { place: number; isMajor: boolean }

/** `offset` is where the face begins. Stored distances may be anything, and without one there are no lines. */
export function listGridLines(
  offset: number,
  zoom: number,
  spacing: number,
  subdivisions: number,
  length: number,
): GridLine[] {
  if (!(spacing >= 1)) {
    return []
  }
  const lines: GridLine[] = []
  const first = Math.ceil(-offset / zoom / spacing)
  for (let count = first; offset + count * spacing * zoom <= length; count++) {
    lines.push({ place: offset + count * spacing * zoom, isMajor: count % Math.max(subdivisions, 1) === 0 })
  }
  return lines
}
