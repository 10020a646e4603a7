import type { DragEvent } from 'react'

/** The half of a row that the pointer is over. Its middle belongs to the lower one. */
export function getDropPlace({ clientY, currentTarget }: DragEvent): 'top' | 'bottom' {
  const { top, bottom } = currentTarget.getBoundingClientRect()
  return clientY - top < bottom - clientY ? 'top' : 'bottom'
}
