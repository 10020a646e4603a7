import { type MouseEvent, useState } from 'react'
import { setDialogPositionInfo } from '../../store/editor/editor'
import { useAppStore } from '../../store/hooks'
import { getDialogVisibility } from '../../store/select/editor'

/** Whether a swatch shows the colour dialog. There is one at a time: while it is open, other swatches do nothing. */
export function useColorDialog() {
  const { dispatch, getState } = useAppStore()
  const [isOpen, setIsOpen] = useState(false)
  return {
    isOpen,
    open: ({ clientX: x, clientY: y }: MouseEvent) => {
      if (!getDialogVisibility('ColorPickerDialog')(getState())) {
        dispatch(setDialogPositionInfo({ x, y }))
        setIsOpen(true)
      }
    },
    close: () => setIsOpen(false),
  }
}
