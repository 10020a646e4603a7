import { useEffect } from 'react'
import { changeConditionalLinePanelWidth } from '../../store/editor/editor'
import { useAppSelector, useAppStore } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import {
  getConditionalLineViewWidth,
  getLayerViewWidth,
  getPropertyViewWidth,
  getRunViewWidth,
} from '../../store/select/editor'
import { getPropertyViewVisibility, getRunViewVisibility } from '../../store/select/panels'

/** What always stays free for the rest of the editor. */
const FREE_WIDTH = 80
const MIN_WIDTH = 100
const MAX_WIDTH = 810

/** Keeps the timeline within the window. Gives what happens when its right edge is dragged to a place in the window. */
export function useTimelineWidth(): (x: number) => void {
  const { dispatch, getState } = useAppStore()
  const width = useAppSelector(getConditionalLineViewWidth)
  const taken = useAppSelector(state => getLayerViewWidth(state) + getRightWidth(state))
  useEffect(() => {
    const keepInside = () => {
      const room = Math.max(window.innerWidth - FREE_WIDTH - taken, 0)
      if (room < width) {
        dispatch(changeConditionalLinePanelWidth({ size: room }))
      }
    }
    keepInside()
    window.addEventListener('resize', keepInside)
    return () => window.removeEventListener('resize', keepInside)
  }, [width, taken, dispatch])
  return x => {
    const size = x - getLayerViewWidth(getState())
    const isFree = x <= window.innerWidth - FREE_WIDTH - getRightWidth(getState())
    if (isFree && size >= MIN_WIDTH && size <= MAX_WIDTH) {
      dispatch(changeConditionalLinePanelWidth({ size }))
    }
  }
}

const getRightWidth = (state: RootState): number =>
  (getPropertyViewVisibility(state) ? getPropertyViewWidth(state) : 0) +
  (getRunViewVisibility(state) ? getRunViewWidth(state) : 0)
