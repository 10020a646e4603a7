import { LoaderCircle } from 'lucide-react'
import type { ReactNode } from 'react'
import { ButtonMediumPrimary, ButtonMediumSecondary } from '../Button'
import { ContentsWithWarningIcon } from './Contents'
import styles from './Popup.module.css'

/** The answers of a dialog, the blue one at the right. A dialog that can be moved is moved by it. */
export function ButtonBar({ children }: { children: ReactNode }) {
  return (
    <div className={styles.buttons} data-handle="">
      {children}
    </div>
  )
}

type BottomButtonProps = {
  cancelable?: boolean
  hideOKButton?: boolean
  okDisabled?: boolean
  onClose: (isConfirmed: boolean) => void
}

export function BottomButton({ cancelable, hideOKButton, okDisabled, onClose }: BottomButtonProps) {
  return (
    <ButtonBar>
      {cancelable && (
        <ButtonMediumSecondary aria-label="cancel" onClick={() => onClose(false)}>
          Cancel
        </ButtonMediumSecondary>
      )}
      {!hideOKButton && (
        <ButtonMediumPrimary aria-label="ok" disabled={okDisabled} onClick={() => onClose(true)}>
          OK
        </ButtonMediumPrimary>
      )}
    </ButtonBar>
  )
}

type SaveAnswer = 'cancel' | 'no' | 'ok'

type BottomSaveProjectProps = {
  /** A save that runs already can only be left to itself. */
  isSaving?: boolean
  onClick: (answer: SaveAnswer) => void
}

/** The answers to the question whether to save. */
export function BottomSaveProject({ isSaving, onClick }: BottomSaveProjectProps) {
  return (
    <ButtonBar>
      <ButtonMediumSecondary className={styles.first} onClick={() => onClick('cancel')}>
        Cancel
      </ButtonMediumSecondary>
      <ButtonMediumSecondary disabled={isSaving} onClick={() => onClick('no')}>
        No
      </ButtonMediumSecondary>
      <ButtonMediumPrimary aria-label="OK" aria-busy={isSaving} disabled={isSaving} onClick={() => onClick('ok')}>
        {isSaving ? <LoaderCircle className="icon s14 busy" /> : 'OK'}
      </ButtonMediumPrimary>
    </ButtonBar>
  )
}

const PLUGIN_WARNING =
  "Please ensure that the plugin you're about to install is from a trusted source. Unverified plugins can compromise your system's security."

type BottomPluginEURADialogProps = {
  /** "OK" for terms that are only read. */
  bottomType: 'OK' | 'AgreeAndCancel'
  disabled?: boolean
  onClick: (isAccepted: boolean) => void
}

/** The answers to the terms of a plug-in. */
export function BottomPluginEURADialog({ bottomType, disabled, onClick }: BottomPluginEURADialogProps) {
  if (bottomType === 'OK') {
    return <BottomButton onClose={onClick} />
  }
  return (
    <>
      <div className={styles.note}>
        <ContentsWithWarningIcon message={PLUGIN_WARNING} />
      </div>
      <ButtonBar>
        <ButtonMediumSecondary onClick={() => onClick(false)}>Cancel</ButtonMediumSecondary>
        <ButtonMediumPrimary disabled={disabled} onClick={() => onClick(true)}>
          Agree
        </ButtonMediumPrimary>
      </ButtonBar>
    </>
  )
}
