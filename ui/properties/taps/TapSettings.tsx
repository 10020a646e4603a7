import { useState } from 'react'
import { SelectListWithValue } from '../../controls/list/SelectList'
import { Interactions } from '../../model/elements/actions'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getActionOptions, getActionTypeValues } from '../../store/select/actions'
import { getDoNotShowAgain } from '../../store/select/preferences'
import { actionTypeEdit, interactionEdit, tapAppliedEdit } from '../edits/taps'
import { Notice } from '../Notice'
import { CheckRow } from '../rows/CheckRow'
import { SelectRow } from '../rows/SelectRow'
import { useEdit } from '../rows/useEdit'
import { AppSettings } from './AppSettings'
import { TapMedia } from './TapMedia'
import styles from './taps.module.css'

/** What the selected elements do when the wearer taps them. */
export function TapSettings() {
  const isApplied = useAppSelector(state => tapAppliedEdit.getValues(state).every(Boolean))
  return (
    <>
      <CheckRow edit={tapAppliedEdit} title="Apply Action" />
      {isApplied && (
        <>
          <div className={styles.kind}>
            <SelectRow edit={interactionEdit} title="Interaction" options={Interactions} />
            <ActionType />
          </div>
          <Details />
        </>
      )}
    </>
  )
}

const SILENCER = 'action_open_app_not_support'

/** Not every watch opens apps, and the designer is told so once. */
function ActionType() {
  const { getState } = useAppStore()
  const options = useAppSelector(getActionOptions)
  const { values, onChange } = useEdit(actionTypeEdit)
  const [isWarned, setIsWarned] = useState(false)
  return (
    <>
      <SelectListWithValue
        title="Action"
        options={options}
        values={values}
        onChange={type => {
          onChange(type)
          const isNew = type === 'openApp' && values.some(value => value !== type)
          setIsWarned(isNew && !getDoNotShowAgain(SILENCER)(getState()))
        }}
      />
      {isWarned && <Notice silencer={SILENCER} message={UNSUPPORTED_MSG} onClose={() => setIsWarned(false)} />}
    </>
  )
}

const UNSUPPORTED_MSG =
  'Certain devices may not support ‘Open App’ action. Please make sure to test the feature on  an actual device.'

/** Nothing where the elements do different things. */
function Details() {
  const type = useAppSelector(state => {
    const [first, ...others] = getActionTypeValues(state)
    return others.every(other => other === first) ? first : undefined
  })
  if (type === 'openApp') {
    return <AppSettings />
  }
  return type === 'changeImage' || type === 'changeMultimedia' ? <TapMedia /> : null
}
