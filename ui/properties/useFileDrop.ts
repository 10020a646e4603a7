import { type DragEvent, useState } from 'react'
import { hasLeft } from '../controls/dropPlace'

/** For a place that takes files from the desktop. `isOver` is true while some are held above it. */
export function useFileDrop(onDrop: (files: readonly File[]) => void) {
  const [isOver, setIsOver] = useState(false)
  const handlers = {
    onDragOver: (event: DragEvent) => {
      if (event.dataTransfer.types.includes('Files')) {
        event.preventDefault()
        setIsOver(true)
      }
    },
    onDragLeave: (event: DragEvent) => setIsOver(!hasLeft(event)),
    onDrop: (event: DragEvent) => {
      event.preventDefault()
      setIsOver(false)
      onDrop([...event.dataTransfer.files])
    },
  }
  return { isOver, handlers }
}
