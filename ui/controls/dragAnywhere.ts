import type { DragEvent } from 'react'

/**
 * Lets the whole page take a drag that counts wherever it is let go, until it ends. Where nothing takes the drag, the
 * browser reports an Escape like a release.
 */
export function acceptDropAnywhere({ currentTarget }: DragEvent): void {
  const page = currentTarget.ownerDocument
  const end = new AbortController()
  for (const type of ['dragover', 'drop']) {
    page.addEventListener(type, event => event.preventDefault(), { signal: end.signal })
  }
  // The end is not heard of when what was dragged has gone meanwhile.
  for (const type of ['dragend', 'pointerdown']) {
    page.addEventListener(type, () => end.abort(), { signal: end.signal })
  }
}

/** Whether Escape has ended the drag. Outside the window nothing tells, so there it counts as let go. */
export function isDragCancelled({ dataTransfer, clientX, clientY, currentTarget }: DragEvent): boolean {
  const { clientWidth, clientHeight } = currentTarget.ownerDocument.documentElement
  const isInside = clientX >= 0 && clientY >= 0 && clientX < clientWidth && clientY < clientHeight
  return dataTransfer.dropEffect === 'none' && isInside
}
