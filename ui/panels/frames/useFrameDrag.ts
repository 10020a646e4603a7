import { type DragEvent, useRef, useState } from 'react'
import type { Point } from '../../../share/types/geometry'
import { acceptDropAnywhere, isDragCancelled } from '../../controls/dragAnywhere'
import { hasDragLeft, isControlHeld } from '../../controls/dropPlace'
import { useAppStore } from '../../store/hooks'
import { dropFrames } from './frameEdits'
import { getGap } from './frameGeometry'
import type { Picks } from './pickFrame'

type FrameDragProps = {
  id: string
  columns: number
  picks: Picks
  pick: (picks: Picks) => void
  findFrame: (event: DragEvent) => number | undefined
  toPoint: (event: DragEvent) => Point
}

/** The picked frames are dragged by any of them, and go where the last mark was shown, also when they are let go elsewhere. */
export function useFrameDrag({ id, columns, picks, pick, findFrame, toPoint }: FrameDragProps) {
  const store = useAppStore()
  /** The frame that the pointer holds. It stays in the page, or the end of the drag would be lost. */
  const [from, setFrom] = useState<number>()
  const [mark, setMark] = useState<Point>()
  const target = useRef<number>(undefined)
  const pile = useRef<HTMLDivElement>(null)
  const end = (event: DragEvent) => {
    if (target.current !== undefined && !isDragCancelled(event)) {
      dropFrames(store, id, picks, target.current)
    }
    target.current = undefined
    setFrom(undefined)
    setMark(undefined)
    pick([])
  }
  return {
    from,
    mark,
    /** The pictures that the pointer carries. */
    pile,
    handlers: {
      onDragStart: (event: DragEvent) => {
        const at = findFrame(event)
        const picture = (event.target as Element).querySelector?.('img')?.cloneNode()
        const isPicked = at !== undefined && picks.includes(at)
        if (!isPicked || !picture || !pile.current || isControlHeld(event)) {
          event.preventDefault()
          return
        }
        pile.current.replaceChildren(picture)
        event.dataTransfer.setDragImage(pile.current, 0, 0)
        event.dataTransfer.effectAllowed = 'move'
        acceptDropAnywhere(event)
        setFrom(at)
      },
      onDragOver: (event: DragEvent) => {
        const at = findFrame(event)
        if (from === undefined) {
          return
        }
        const gap = at === undefined ? undefined : getGap(toPoint(event), at, columns)
        if (gap) {
          target.current = gap.target
          setMark(gap.mark)
        }
      },
      onDragLeave: (event: DragEvent) => {
        if (hasDragLeft(event)) {
          setMark(undefined)
        }
      },
      onDragEnd: end,
    },
  }
}
