import { CheckBoxWithValue } from '../../controls/CheckBox'
import type { Edit } from '../edits/edit'
import { useEdit } from './useEdit'

/** Ticked where it holds for all. */
export function CheckRow({ edit, title, disabled }: { edit: Edit<boolean>; title: string; disabled?: boolean }) {
  const { values, onChange, ...shown } = useEdit(edit)
  return <CheckBoxWithValue title={title} values={values} disabled={shown.disabled || disabled} onChange={onChange} />
}
