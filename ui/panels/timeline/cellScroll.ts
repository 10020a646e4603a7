import { getScrollTo } from '../../model/conditionalLines/lineScales'
import type { RootState } from '../../store/rootReducer'
import { getConditionalLineViewWidth } from '../../store/select/editor'
import { getTimelineScale, getTimelineWindow } from '../../store/select/timeline'

/** Pixels that a strip may be translated. Farther away, Chromium sometimes leaves its grid unpainted. */
const REACH = 4000

/**
 * The place of a row's strip, with the first cell in sight at the left edge of the row. `left` stays the same for
 * most steps, because the browser lays the strip out anew for it.
 */
export function getStripPlace(state: RootState): { left: string; translate: string } {
  const way = getTimelineWindow(state).first * getTimelineScale(state).cellWidth
  const near = way % REACH
  return { left: `${near - way}px`, translate: `${-near}px` }
}

/**
 * Moves all rows, their scale and the playhead to where the line is scrolled. The rows get it one by one: from a
 * variable around them, the browser would work out the style of every part of them again.
 */
export function scrollCells(panel: HTMLElement, state: RootState): void {
  const place = getStripPlace(state)
  for (const { style } of panel.querySelectorAll<HTMLElement>('[data-strip]')) {
    Object.assign(style, place)
  }
  const { cells, cellWidth, labelStep } = getTimelineScale(state)
  const { first } = getTimelineWindow(state)
  setVariables(panel, '[data-cells]', { '--cell': `${cellWidth}px`, '--step': labelStep })
  setVariables(panel, '[data-first]', {
    '--first': first,
    '--rest': cells - first,
    '--phase': (labelStep - (first % labelStep)) % labelStep,
  })
}

/** Lets the scroll bar bring the cell into sight. */
export function showCell(rows: HTMLElement, state: RootState, cell: number): void {
  const bar = rows.closest('aside')?.querySelector('[data-cell-scroll]')
  if (bar) {
    bar.scrollLeft = getScrollTo(getTimelineScale(state), getConditionalLineViewWidth(state), bar.scrollLeft, cell)
  }
}

function setVariables(panel: HTMLElement, selector: string, values: Record<string, string | number>): void {
  for (const { style } of panel.querySelectorAll<HTMLElement>(selector)) {
    for (const [name, value] of Object.entries(values)) {
      if (style.getPropertyValue(name) !== String(value)) {
        style.setProperty(name, String(value))
      }
    }
  }
}
