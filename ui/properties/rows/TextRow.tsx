import type { ComponentProps } from 'react'
import { TextFieldWithValue } from '../../controls/fields/TextField'
import type { Edit } from '../edits/edit'
import { useEdit } from './useEdit'

type FieldProps = Omit<ComponentProps<typeof TextFieldWithValue>, 'values' | 'onChange' | 'onTagChange'>

/** The common text in a field, with its tags where it can have some. */
export const TextRow = ({ edit, disabled, ...field }: FieldProps & { edit: Edit<string> }) => (
  <TextFieldWithValue {...field} {...useEdit(edit, disabled)} />
)
