import type { RootState } from '../../store/rootReducer'
import { getZoomLevel } from '../../store/select/editor'
import { getViewPreferenceData } from '../../store/select/preferences'
import { getFaceOffset } from '../scrollAndZoom'
import styles from './aids.module.css'
import { type GridLine, listGridLines } from './gridLines'
import { type Draw, useDrawing } from './useDrawing'

/** Lines at even distances over the whole canvas. */
export const Grid = () => <canvas ref={useDrawing(readGrid, drawGrid)} className={styles.grid} />

function readGrid(state: RootState) {
  const { gridColor, gridStyle, gridlineEvery, subdivisions } = getViewPreferenceData(state)
  const { x, y } = getFaceOffset(state)
  const zoom = getZoomLevel(state)
  return { x, y, zoom, gridColor, gridStyle, spacing: Number(gridlineEvery), subdivisions: Number(subdivisions) }
}

const DASHES = [2, 3]
/** The alpha that is added to a colour for fainter lines: a half. */
const FAINT = '7f'

const drawGrid: Draw<ReturnType<typeof readGrid>> = (context, { width, height }, values) => {
  const { x, y, zoom, gridColor, gridStyle, spacing, subdivisions } = values
  const columns = listGridLines(x, zoom, spacing, subdivisions, width)
  const rows = listGridLines(y, zoom, spacing, subdivisions, height)
  context.setLineDash(gridStyle === 'Dashed line' ? DASHES : [])
  for (const isMajor of [false, true]) {
    const isWanted = (line: GridLine) => line.isMajor === isMajor
    context.strokeStyle = isMajor ? gridColor : gridColor.slice(0, 7) + FAINT
    context.beginPath()
    for (const { place } of columns.filter(isWanted)) {
      context.moveTo(toMiddle(place), 0)
      context.lineTo(toMiddle(place), height)
    }
    for (const { place } of rows.filter(isWanted)) {
      context.moveTo(0, toMiddle(place))
      context.lineTo(width, toMiddle(place))
    }
    context.stroke()
  }
}

/** The middle of a pixel, where a line of one pixel is sharp. */
export const toMiddle = (place: number): number => Math.round(place) + 0.5
