import type { ComponentProps } from 'react'
import { NumberFieldWithValue } from '../../controls/fields/NumberField'
import type { Edit } from '../edits/edit'
import { useEdit } from './useEdit'

type FieldProps = Omit<
  ComponentProps<typeof NumberFieldWithValue>,
  'values' | 'onChange' | 'tagSelector' | 'onTagChange'
>
type NumberRowProps = FieldProps & { edit: Edit<number> }

/** The common number in a field, with its tags where it can have some. */
export const NumberRow = ({ edit, disabled, ...field }: NumberRowProps) => (
  <NumberFieldWithValue decimalPoint={1} {...field} {...useEdit(edit, disabled)} tagSelector={edit.tags?.getValues} />
)
