import type { ComponentProps } from 'react'
import { NumberFieldWithValue } from '../../controls/fields/NumberField'
import type { Edit } from '../edits/edit'
import { useEdit, useUndoable } from './useEdit'

type FieldProps = Omit<
  ComponentProps<typeof NumberFieldWithValue>,
  'values' | 'onChange' | 'tagSelector' | 'onTagChange'
>
type NumberRowProps = FieldProps & { edit: Edit<number> }

/** The common number in a field, with its tags where it can have some. */
export function NumberRow({ edit, disabled, ...field }: NumberRowProps) {
  const change = useUndoable()
  const { hasTags, ...shown } = useEdit(edit)
  const { tags } = edit
  return (
    <NumberFieldWithValue
      decimalPoint={1}
      {...field}
      {...shown}
      disabled={shown.disabled || disabled}
      tagSelector={tags?.getValues}
      onTagChange={tags && hasTags ? expression => change(() => [tags.change(expression)]) : undefined}
    />
  )
}
