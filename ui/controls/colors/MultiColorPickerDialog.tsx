import { useCallback, useEffect, useRef } from 'react'
import { closeDialog, openDialog } from '../../store/dialogs'
import {
  dispatchColorPickerUndoableEnd,
  dispatchColorPickerUndoableStart,
  dispatchUndoableEnd,
  dispatchUndoableStart,
} from '../../store/dispatchUndoable'
import { finishEditing } from '../../store/finishEditing'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { setRecentColorList } from '../../store/persistence'
import { getDialogPositionState } from '../../store/select/editor'
import { getRecentColorList } from '../../store/select/panels'
import { variables } from '../../store/variables'
import { Popup } from '../dialog/Popup'
import { MultiColorPicker, type MultiColorPickerProps } from './MultiColorPicker'
import { addRecentColor } from './recentColors'

/** The dialog stands left of the middle by this share of its width, where nothing tells its place. */
const ASIDE = 1.4

/**
 * Edits a colour or a gradient; all that is changed while it is open is one undo step. There is but one at a time:
 * whoever draws it asks first whether a "ColorPickerDialog" is open, and tells its place by `setDialogPositionInfo`.
 */
export function MultiColorPickerDialog({
  onCloseDialog,
  ...picker
}: MultiColorPickerProps & { onCloseDialog?: () => void }) {
  const { dispatch, getState } = useAppStore()
  const { x } = useAppSelector(getDialogPositionState)
  const newPickedColor = useRef({ r: 0, g: 0, b: 0, a: 255 })
  const remember = useCallback(() => {
    const recentColorList = getRecentColorList(getState())
    const color = addRecentColor(recentColorList, newPickedColor.current)
    if (color !== recentColorList) {
      dispatch(setRecentColorList({ color }))
    }
  }, [dispatch, getState])
  useEffect(() => {
    dispatch(openDialog('ColorPickerDialog'))
    let isStepOpen = false
    // Changes of one colour join where the picker's own bracket alone holds them, so an undo step lies around that.
    const startStep = () => {
      if (!isStepOpen) {
        isStepOpen = true
        dispatchUndoableStart(dispatch)
        dispatchColorPickerUndoableStart(dispatch)
      }
    }
    const endStep = () => {
      if (isStepOpen) {
        isStepOpen = false
        dispatchColorPickerUndoableEnd(dispatch)
        dispatchUndoableEnd(dispatch)
      }
    }
    // The press that closes the dialog can also select a layer, which is no step, or start a drag, which is another one.
    // With another layer, the dialog is gone before it hears that it is closed.
    // After a drag the dialog is still open, and what is changed in it then is one more step.
    const onInput = ({ type, target }: Event) => {
      if (target instanceof Element && target.closest('[role="dialog"], [data-keeps-dialog]')) {
        startStep()
      } else if (type === 'pointerdown') {
        finishEditing('press')
        // A typed colour then waits for the next frame, as a dragged one does.
        finishEditing('press')
        remember()
        endStep()
      }
    }
    startStep()
    window.addEventListener('pointerdown', onInput, { capture: true })
    window.addEventListener('keydown', onInput, { capture: true })
    return () => {
      window.removeEventListener('pointerdown', onInput, { capture: true })
      window.removeEventListener('keydown', onInput, { capture: true })
      endStep()
      dispatch(closeDialog('ColorPickerDialog'))
    }
  }, [dispatch, remember])

  const close = () => {
    remember()
    onCloseDialog?.()
  }
  const width = variables.smallWidth
  return (
    <Popup
      title="Color Picker"
      size="custom"
      paperStyle={{ right: 'auto', left: x ? x - width : `calc(50% - ${width / 2 + width / ASIDE}px)` }}
      draggable
      backdropAutoClose
      focusesFrame
      content={<MultiColorPicker {...picker} newPickedColor={newPickedColor} />}
      onClose={close}
    />
  )
}
