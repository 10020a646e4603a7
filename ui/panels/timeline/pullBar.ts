import type { Span } from '../../model/conditionalLines/pulledBars'
import { beginEditing } from '../../store/finishEditing'

type BarGesture = {
  cellWidth: number
  /** Tells where the bar is when the pointer has gone so many cells, in cells too. */
  move: (cells: number) => Span
  drop: (cells: number) => void
}

/**
 * Lets a bar follow the pointer that it has captured. Only its node changes until the release, which tells the document.
 * A cancelled gesture, or one whose layer has gone, changes nothing.
 */
export function pullBar(press: PointerEvent, node: HTMLElement, { cellWidth, move, drop }: BarGesture): void {
  let cells = 0
  const draw = ({ from, to }: Span) => {
    node.style.left = `${from * cellWidth}px`
    node.style.width = `${(to - from) * cellWidth}px`
  }
  const onMove = (event: PointerEvent) => {
    cells = (event.clientX - press.clientX) / cellWidth
    draw(move(cells))
  }
  const end = (isDropped: boolean) => {
    stopEditing()
    node.removeEventListener('pointermove', onMove)
    node.removeEventListener('pointerup', release)
    node.removeEventListener('lostpointercapture', cancel)
    // The document places the bar again.
    node.style.left = ''
    node.style.width = ''
    if (isDropped && node.isConnected) {
      drop(cells)
    }
  }
  const release = () => end(true)
  const cancel = () => end(false)
  const stopEditing = beginEditing({ reasons: ['command'], finish: release })
  node.addEventListener('pointermove', onMove)
  node.addEventListener('pointerup', release)
  node.addEventListener('lostpointercapture', cancel)
}
