import type { ComponentProps } from 'react'
import { TextFieldWithValue } from '../../controls/fields/TextField'
import type { Edit } from '../edits/edit'
import { useEdit, useUndoable } from './useEdit'

type FieldProps = Omit<ComponentProps<typeof TextFieldWithValue>, 'values' | 'onChange' | 'onTagChange'>

/** The common text in a field, with its tags where it can have some. */
export function TextRow({ edit, disabled, ...field }: FieldProps & { edit: Edit<string> }) {
  const change = useUndoable()
  const { hasTags, ...shown } = useEdit(edit)
  const { tags } = edit
  return (
    <TextFieldWithValue
      {...field}
      {...shown}
      disabled={shown.disabled || disabled}
      onTagChange={tags && hasTags ? text => change(() => [tags.change(text)]) : undefined}
    />
  )
}
