import { expect, test } from 'vitest'
import { listGridLines } from './gridLines'

test.each([
  // Zoom 2, scrolled by 13: the first columns are those of 20, 30 and 40.
  { offset: -26, zoom: 2, spacing: 10, places: [14, 34, 54], major: [54] },
  { offset: 0, zoom: 1, spacing: 25, places: [0, 25, 50], major: [0] },
  { offset: 13, zoom: 1, spacing: 10, places: [3, 13, 23, 33, 43, 53], major: [13, 53] },
  { offset: 0, zoom: 1, spacing: 0, places: [], major: [] },
  { offset: 0, zoom: 1, spacing: Number.NaN, places: [], major: [] },
])('a grid of $spacing from $offset at zoom $zoom has lines at $places', ({ offset, zoom, spacing, places, major }) => {
  const lines = listGridLines(offset, zoom, spacing, 4, 60).filter(({ place }) => place < 59)
  expect(lines.map(({ place }) => place)).toEqual(places)
  expect(lines.filter(({ isMajor }) => isMajor).map(({ place }) => place)).toEqual(major)
})
