/*
 * Switches curved text on or off for the selected elements, and shows the ellipse settings while
 * it is on in all of them. Switching on first asks through a notice, unless that was silenced;
 * switching off applies at once.
 */
import { useState } from 'react'
import { CheckBoxWithValue } from '../../controls/CheckBox'
import { useAppStore } from '../../store/hooks'
import { getDoNotShowAgain } from '../../store/select/preferences'
import { curvedEdit, textCurve } from '../edits/curve'
import { Notice } from '../Notice'
import { useEdit } from '../rows/useEdit'
import { CircularRange } from './CircularRange'

/** A text that runs along an ellipse. */
export function CurvedText() {
  const { getState } = useAppStore()
  const { values, disabled, onChange } = useEdit(curvedEdit)
  const [isAsked, setIsAsked] = useState(false)
  // `every` is true for an empty list, so the length check keeps the ellipse settings away when
  // there are no values.
  const isCurved = values.length > 0 && values.every(Boolean)
  const toggle = (isOn: boolean) =>
    isOn && !getDoNotShowAgain(SILENCER)(getState()) ? setIsAsked(true) : onChange(isOn)
  const answer = (isConfirmed: boolean) => {
    setIsAsked(false)
    if (isConfirmed) {
      onChange(true)
    }
  }
  return (
    <>
      <CheckBoxWithValue title="Apply Curved-Text" values={values} disabled={disabled} onChange={toggle} />
      {isCurved && <CircularRange curve={textCurve} />}
      {isAsked && <Notice silencer={SILENCER} title="Notice" message={NOTICE_MSG} cancelable onClose={answer} />}
    </>
  )
}

/**
 * Toggle and Notice have to use the same key, or silencing the notice would have no effect here.
 */
const SILENCER = 'curvedText'
const NOTICE_MSG = [
  'When you activate Curved text Bitmap font,',
  'Underline, Strikethrough are deselected.',
  'Do you want to continue?',
].join('\n')
