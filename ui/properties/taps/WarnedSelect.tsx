/*
 * Wraps a select list so that changing to one particular value also brings up a notice. The choice
 * is written through the edit first, so the notice informs but doesn't hold it back.
 */
import { type ComponentProps, useState } from 'react'
import { SelectListWithValue } from '../../controls/list/SelectList'
import { useAppStore } from '../../store/hooks'
import { getDoNotShowAgain } from '../../store/select/preferences'
import type { Edit } from '../edits/edit'
import { Notice } from '../Notice'
import { useEdit } from '../rows/useEdit'

type WarnedSelectProps<Value extends string> = Pick<
  ComponentProps<typeof SelectListWithValue<Value>>,
  'title' | 'options'
> & {
  edit: Edit<Value>
  /** Whoever chooses this value is told what it brings along. */
  warned: Value
  message: string
  /**
   * Key of the preference that keeps the notice away; Notice gets the same key.
   */
  silencer: string
}

/** A list of values, one of which needs an explanation. */
export function WarnedSelect<Value extends string>(props: WarnedSelectProps<Value>) {
  const { edit, warned, message, silencer, ...list } = props
  const { getState } = useAppStore()
  const { values, onChange } = useEdit(edit)
  const [isWarned, setIsWarned] = useState(false)
  const choose = (chosen: Value) => {
    // Compares with the values before the change: picking x is new over x and y, but not over x
    // alone. Any other choice gives false, which also closes a notice still open.
    const isNew = chosen === warned && values.some(value => value !== chosen)
    onChange(chosen)
    setIsWarned(isNew && !getDoNotShowAgain(silencer)(getState()))
  }
  return (
    <>
      <SelectListWithValue<Value> {...list} values={values} onChange={choose} />
      {isWarned && <Notice silencer={silencer} message={message} onClose={() => setIsWarned(false)} />}
    </>
  )
}
