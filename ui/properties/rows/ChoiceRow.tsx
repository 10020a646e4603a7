import type { ComponentProps } from 'react'
import { ChoiceButtons } from '../../controls/ChoiceButtons'
import { Titled } from '../../controls/fields/Titled'
import type { Edit } from '../edits/edit'
import { useEdit } from './useEdit'

type ChoiceButtonsProps<Value extends string | boolean> = ComponentProps<typeof ChoiceButtons<Value>>
type ChoiceRowProps<Value extends string | boolean> = Pick<ChoiceButtonsProps<Value>, 'choices' | 'disabled'> & {
  edit: Edit<Value>
  /** Stands above the choices. */
  title?: string
  /** The name for screen readers, where it has no title. */
  label?: string
}

/** A few choices side by side, mostly as icons. */
export function ChoiceRow<Value extends string | boolean>(props: ChoiceRowProps<Value>) {
  const { edit, title, label = title ?? '', choices, disabled } = props
  return (
    <Titled title={title}>
      <ChoiceButtons<Value> label={label} choices={choices} {...useEdit(edit, disabled)} />
    </Titled>
  )
}
