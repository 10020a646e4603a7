import { useEffect, useRef } from 'react'
import { closeDialog } from '../../store/dialogs'
import { dispatchColorPickerUndoableEnd, dispatchColorPickerUndoableStart } from '../../store/dispatchUndoable'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { setRecentColorList } from '../../store/persistence'
import { getDialogPositionState } from '../../store/select/editor'
import { variables } from '../../store/variables'
import { Popup } from '../dialog/Popup'
import { MultiColorPicker, type MultiColorPickerProps } from './MultiColorPicker'
import { addRecentColor } from './recentColors'

/** Left of the middle by this share of the dialog's width, where nothing tells its place. */
const ASIDE = 1.4

/**
 * Edits a colour or a gradient; all that is changed while it is open is one undo step. Whoever draws it opens it: first
 * `setDialogPositionInfo` with its place and `openDialog('ColorPickerDialog')`, so that there is but one.
 */
export function MultiColorPickerDialog({
  onCloseDialog,
  ...picker
}: MultiColorPickerProps & { onCloseDialog?: () => void }) {
  const { dispatch, getState } = useAppStore()
  const { x } = useAppSelector(getDialogPositionState)
  const newPickedColor = useRef({ r: 0, g: 0, b: 0, a: 255 })
  useEffect(() => {
    dispatchColorPickerUndoableStart(dispatch)
    return () => {
      dispatchColorPickerUndoableEnd(dispatch)
      dispatch(closeDialog('ColorPickerDialog'))
    }
  }, [dispatch])

  const close = () => {
    const { recentColorList } = getState().persistence
    const color = addRecentColor(recentColorList, newPickedColor.current)
    if (color !== recentColorList) {
      dispatch(setRecentColorList({ color }))
    }
    onCloseDialog?.()
  }
  const width = variables.smallWidth
  return (
    <Popup
      title="Color Picker"
      size="custom"
      paperStyle={{ left: x ? x - width / 2 : `calc(50% - ${width / ASIDE}px)` }}
      draggable
      backdropAutoClose
      focusesFrame
      content={<MultiColorPicker {...picker} newPickedColor={newPickedColor} />}
      onClose={close}
    />
  )
}
