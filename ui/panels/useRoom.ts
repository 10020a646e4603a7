import { useEffect, useEffectEvent } from 'react'
import { useAppSelector, useAppStore } from '../store/hooks'
import type { RootState } from '../store/rootReducer'
import { getLayerViewWidth, getPropertyViewWidth, getRunViewWidth } from '../store/select/editor'
import { getPropertyViewVisibility, getRunViewVisibility } from '../store/select/panels'

/** Pixels that always stay free for the rest of the editor. */
const FREE_WIDTH = 80

/** Keeps a panel that stands beside the layers within the window. Gives a function that tells how wide it can be now. */
export function useRoom(width: number, narrow: (size: number) => void): () => number {
  const { getState } = useAppStore()
  const taken = useAppSelector(getTakenWidth)
  const getRoom = () => Math.max(window.innerWidth - FREE_WIDTH - getTakenWidth(getState()), 0)
  const keepInside = useEffectEvent(() => {
    if (getRoom() < width) {
      narrow(getRoom())
    }
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of the widths can leave too little room
  useEffect(() => {
    const onResize = () => keepInside()
    onResize()
    window.addEventListener('resize', onResize)
    return () => window.removeEventListener('resize', onResize)
  }, [width, taken])
  return getRoom
}

const getTakenWidth = (state: RootState): number =>
  getLayerViewWidth(state) +
  (getPropertyViewVisibility(state) ? getPropertyViewWidth(state) : 0) +
  (getRunViewVisibility(state) ? getRunViewWidth(state) : 0)
