import { shallowEqual } from 'react-redux'
import { NumberFieldWithValue } from '../../controls/fields/NumberField'
import { dispatchUndoableEnd, dispatchUndoableStart } from '../../store/dispatchUndoable'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getSelectedIds } from '../../store/select/selection'
import type { Edit } from '../edits/edit'

type NumberRowProps = { edit: Edit<number>; label: string; symbol: string; min: number; max: number }

/** The common value of the selection in a field. A number that is typed there is one undo step. */
export function NumberRow({ edit, ...field }: NumberRowProps) {
  const store = useAppStore()
  const values = useAppSelector(edit.getValues, shallowEqual)
  // A field that is still edited belongs to the elements that it was opened for.
  const selection = useAppSelector(getSelectedIds)
  const change = (value: number) => {
    const { dispatch, getState } = store
    dispatchUndoableStart(dispatch)
    try {
      for (const action of edit.change(value, getState())) {
        dispatch(action)
      }
    } finally {
      dispatchUndoableEnd(dispatch)
    }
  }
  return <NumberFieldWithValue key={selection.join()} values={values} decimalPoint={0} {...field} onChange={change} />
}
