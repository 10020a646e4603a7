import type { ComponentProps, ReactNode } from 'react'
import { classes } from '../classes'
import { TextField } from '../fields/TextField'
import type { OptionValue } from '../list/options'
import { SelectListWithValue } from '../list/SelectList'
import styles from './Form.module.css'

/** The fields of a dialog, a name and a field in each line. */
export const Form = ({ isNarrow, children }: { isNarrow?: boolean; children: ReactNode }) => (
  <div className={classes(styles.form, isNarrow && styles.narrow)}>{children}</div>
)

type FormLineProps = {
  /** Without a label the line begins below the fields. */
  label?: string
  /** A text beside the name, which follows from the value. */
  note?: ReactNode
  children: ReactNode
}

export const FormLine = ({ label, note, children }: FormLineProps) => (
  <>
    <span className={styles.name}>
      {label}
      {note !== undefined && <span className={styles.note}>{note}</span>}
    </span>
    <div className={styles.line}>{children}</div>
  </>
)

/** A line from edge to edge. */
export const WideLine = ({ children }: { children: ReactNode }) => (
  <div className={classes(styles.line, styles.whole)}>{children}</div>
)

type FormTextProps = {
  label: string
  /** The name for screen readers, where others have the same label. */
  longLabel?: string
  /** The name by which the dialog finds the field again. */
  name?: string
  text: string
  type?: 'text' | 'password'
  placeHolder?: string
  isWrong?: boolean
  /** Called when the text is another one, also when it has been cleared. */
  onChange: (text: string) => void
  /** Called at the first letter that differs. */
  onEdit?: () => void
  /** Content beside the field, such as "Browse". */
  children?: ReactNode
}

export function FormText(props: FormTextProps) {
  const { label, longLabel = label, name, text, type, placeHolder, isWrong, onChange, onEdit, children } = props
  return (
    <FormLine label={label}>
      <TextField
        clearButton
        label={longLabel}
        name={name}
        type={type}
        placeHolder={placeHolder}
        isWrong={isWrong}
        values={[text]}
        onChange={typed => onChange(typed)}
        onChangeDynamic={typed => typed !== text && onEdit?.()}
        onClearClicked={() => onChange('')}
      />
      {children}
    </FormLine>
  )
}

type FormListProps<Value extends OptionValue> = ComponentProps<typeof SelectListWithValue<Value>> & { label: string }

export const FormList = <Value extends OptionValue>(list: FormListProps<Value>) => (
  <FormLine label={list.label}>
    <SelectListWithValue<Value> {...list} />
  </FormLine>
)

/** One that has become untrue keeps its place, or the fields below would slip away under the press that ends the typing. */
export const FormHint = ({ isUntrue = false, children }: { isUntrue?: boolean; children: ReactNode }) => (
  <p className={styles.hint} style={{ visibility: isUntrue ? 'hidden' : undefined }}>
    {children}
  </p>
)
export const FormGap = () => <div className={styles.gap} />
export const FormTitle = ({ children }: { children: ReactNode }) => <h3 className={styles.title}>{children}</h3>
