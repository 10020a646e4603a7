/*
 * Binds a boolean edit to a titled check box, with useEdit supplying its values, lock state and
 * undoable change.
 */
import { CheckBoxWithValue } from '../../controls/CheckBox'
import type { Edit } from '../edits/edit'
import { useEdit } from './useEdit'

type CheckRowProps = { edit: Edit<boolean>; title: string; disabled?: boolean }

/** Ticked where the value holds for all. */
export const CheckRow = ({ edit, title, disabled }: CheckRowProps) => (
  <CheckBoxWithValue title={title} {...useEdit(edit, disabled)} />
)
