import { type MouseEvent, useRef, useState } from 'react'
import { setDialogPositionInfo } from '../../store/editor/editor'
import { useAppStore } from '../../store/hooks'
import { getDialogVisibility } from '../../store/select/editor'

/** Whether a swatch shows the colour dialog. There is one at a time; a press on another swatch closes it first. */
export function useColorDialog() {
  const { dispatch, getState } = useAppStore()
  const [isOpen, setIsOpen] = useState(false)
  const opener = useRef<Element>(undefined)
  const closedAt = useRef(0)
  return {
    isOpen,
    open: ({ clientX: x, clientY: y, currentTarget, timeStamp }: MouseEvent) => {
      // The dialog hears of a press outside before the swatch does.
      const hasJustClosed = opener.current === currentTarget && closedAt.current >= timeStamp
      if (!hasJustClosed && !getDialogVisibility('ColorPickerDialog')(getState())) {
        opener.current = currentTarget
        dispatch(setDialogPositionInfo({ x, y }))
        setIsOpen(true)
      }
    },
    close: () => {
      closedAt.current = performance.now()
      setIsOpen(false)
    },
  }
}
