import { type DragEvent, useState } from 'react'
import { hasDragLeft } from './dropPlace'

type Mark = 'top' | 'bottom' | 'inside'

/** Lets a view take what is dragged, if it is of this type. Until the release it shows where that would go. */
export function useDropPlace(
  type: string,
  getMark: (event: DragEvent) => Mark | undefined,
  drop: (event: DragEvent) => void,
) {
  const [mark, setMark] = useState<Mark>()
  const isOwn = ({ dataTransfer }: DragEvent) => dataTransfer.types.includes(type)
  return {
    'data-drop': mark,
    onDragOver: (event: DragEvent) => {
      if (isOwn(event)) {
        event.preventDefault()
        setMark(getMark(event))
      }
    },
    onDragLeave: (event: DragEvent) => {
      if (hasDragLeft(event)) {
        setMark(undefined)
      }
    },
    onDrop: (event: DragEvent) => {
      if (isOwn(event)) {
        event.preventDefault()
        setMark(undefined)
        drop(event)
      }
    },
  }
}

/** `useDropPlace` for files from the desktop. */
export const useFileDrop = (drop: (files: readonly File[]) => void, hasRoom = true) =>
  useDropPlace(
    'Files',
    () => (hasRoom ? 'inside' : undefined),
    ({ dataTransfer }) => drop([...dataTransfer.files]),
  )
