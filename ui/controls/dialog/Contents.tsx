/*
 * Builds the bodies of dialogs: plain text with optional lines below, a message beside an icon, or
 * a text field. The descriptions register with the surrounding dialog, so these parts have to be
 * drawn inside a Dialog.Root. The caller owns the state of the "Do not show again" box, which
 * appears only when its value and handler are passed.
 */
import { Dialog } from '@base-ui/react/dialog'
import { CircleCheck, CircleX, Info, type LucideIcon, TriangleAlert } from 'lucide-react'
import type { ComponentProps, ReactNode } from 'react'
import { CheckBox } from '../CheckBox'
import { classes } from '../classes'
import { TextField } from '../fields/TextField'
import styles from './Contents.module.css'

type DoNotShowAgain = { value: boolean; onChange: (isSilenced: boolean) => void }
type ContentsProps = {
  message: ReactNode
  subText?: ReactNode
  subWarningText?: ReactNode
  doNotShowAgain?: DoNotShowAgain
}

/** The message of a dialog. Screen readers tell it with the title. */
export function Contents({ message, subText, subWarningText, doNotShowAgain }: ContentsProps) {
  // Description would be a paragraph by default, and paragraphs cannot be nested, so it is
  // rendered as a div here. The check box stays outside it and is not read out as part of the
  // message.
  return (
    <>
      <Dialog.Description render={<div />} className={styles.said}>
        <p className={styles.text}>{message}</p>
        {subText && <p className={classes(styles.text, styles.sub)}>{subText}</p>}
        {subWarningText && <p className={classes(styles.text, styles.warningText)}>{subWarningText}</p>}
      </Dialog.Description>
      {doNotShowAgain && <Silencer {...doNotShowAgain} />}
    </>
  )
}

type MessageProps = { message: ReactNode; doNotShowAgain?: DoNotShowAgain }

/** The message beside a picture. */
function ContentsWithIcon({ icon, message, doNotShowAgain }: MessageProps & { icon: ReactNode }) {
  return (
    <div className={styles.message}>
      {icon}
      <Dialog.Description className={styles.text}>{message}</Dialog.Description>
      {doNotShowAgain && <Silencer {...doNotShowAgain} />}
    </div>
  )
}

/**
 * These calls run while the module loads, before the line that declares withIcon; that works
 * because function declarations are hoisted, which an arrow function in a const is not.
 */
export const ContentsWithWarningIcon = withIcon(TriangleAlert, styles.warning)
export const ContentsWithErrorIcon = withIcon(CircleX, styles.error)
export const ContentsWithInfoIcon = withIcon(Info, styles.info)
export const ContentsWithCompleteIcon = withIcon(CircleCheck, styles.done)

/**
 * Called once for each icon at module level, so each component keeps its identity; calling it
 * during a render would make a new type and remount the content each time.
 */
function withIcon(Icon: LucideIcon, look: string | undefined) {
  const icon = <Icon className={classes('icon s20', styles.icon, look)} />
  return (props: MessageProps) => <ContentsWithIcon icon={icon} {...props} />
}

type DirectInputProps = Pick<
  ComponentProps<typeof TextField>,
  'style' | 'clearButton' | 'onSubmit' | 'onCancel' | 'onClearClicked'
> & {
  defaultValue: string
  description: string
  /** Called at every letter, too. */
  onChange: (text: string) => void
}

/** A question that is answered by a text. */
export const ContentsWithDirectInputField = ({ defaultValue, description, onChange, ...field }: DirectInputProps) => (
  <TextField
    autoFocus
    title={description}
    values={[defaultValue]}
    onChange={onChange}
    onChangeDynamic={onChange}
    {...field}
  />
)

const Silencer = ({ value, onChange }: DoNotShowAgain) => (
  <CheckBox title="Do not show again" values={[value]} onChange={onChange} />
)
