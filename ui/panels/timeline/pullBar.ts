import type { Span } from '../../model/conditionalLines/pulledBars'
import { beginEditing } from '../../store/finishEditing'

type BarGesture = {
  /** In cells, as all that is drawn. */
  span: Span
  cellWidth: number
  /** Where the bar is when the pointer has gone so many cells. */
  move: (cells: number) => Span
  drop: (cells: number) => void
}

/**
 * Lets a bar follow the pointer. Only its node changes until the release, which tells the document. A cancelled
 * gesture, or one whose layer has gone, changes nothing.
 */
export function pullBar(press: PointerEvent, node: HTMLElement, { span, cellWidth, move, drop }: BarGesture): void {
  let cells = 0
  const draw = ({ from, to }: Span) => {
    node.style.setProperty('--from', String(from))
    node.style.setProperty('--to', String(to))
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
    // React draws the bar anew only where the document has changed.
    draw(span)
    if (isDropped && node.isConnected) {
      drop(cells)
    }
  }
  const release = () => end(true)
  const cancel = () => end(false)
  const stopEditing = beginEditing({ reasons: ['command'], finish: release })
  node.setPointerCapture(press.pointerId)
  node.addEventListener('pointermove', onMove)
  node.addEventListener('pointerup', release)
  node.addEventListener('lostpointercapture', cancel)
}
