/*
 * Binds an edit to a drop-down list whose options share the value type of the edit.
 */
import type { ComponentProps } from 'react'
import type { OptionValue } from '../../controls/list/options'
import { SelectListWithValue } from '../../controls/list/SelectList'
import type { Edit } from '../edits/edit'
import { useEdit } from './useEdit'

type ListProps<Value extends OptionValue> = ComponentProps<typeof SelectListWithValue<Value>>
/**
 * Callers can't pass values or onChange, since useEdit supplies both and is spread last, over the
 * other props.
 */
type SelectRowProps<Value extends OptionValue> = Omit<ListProps<Value>, 'values' | 'onChange'> & { edit: Edit<Value> }

/** A list of choices, which opens. */
export const SelectRow = <Value extends OptionValue>({ edit, disabled, ...list }: SelectRowProps<Value>) => (
  <SelectListWithValue<Value> {...list} {...useEdit(edit, disabled)} />
)
