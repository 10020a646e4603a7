import type { ReactNode } from 'react'
import { Contents, ContentsWithWarningIcon } from '../controls/dialog/Contents'
import { Popup } from '../controls/dialog/Popup'
import { useAppDispatch, useAppSelector } from '../store/hooks'
import { addDoNotShowAgain } from '../store/preferences'
import { getDoNotShowAgain } from '../store/select/preferences'

type NoticeProps = {
  /** The key under which the designer's wish not to see it again is kept. Its owner asks `getDoNotShowAgain` before. */
  silencer: string
  title?: 'Warning' | 'Notice'
  message: ReactNode
  cancelable?: boolean
  /** Gets true for OK. */
  onClose: (isConfirmed: boolean) => void
}

/** A warning of what a change brings along. It can be switched off for good, also where it is then cancelled. */
export function Notice({ silencer, title = 'Warning', message, cancelable = false, onClose }: NoticeProps) {
  const dispatch = useAppDispatch()
  const Body = title === 'Warning' ? ContentsWithWarningIcon : Contents
  const doNotShowAgain = {
    value: useAppSelector(getDoNotShowAgain(silencer)),
    onChange: (value: boolean) => dispatch(addDoNotShowAgain({ key: silencer, value })),
  }
  return (
    <Popup
      title={title}
      content={<Body message={message} doNotShowAgain={doNotShowAgain} />}
      cancelable={cancelable}
      onClose={onClose}
    />
  )
}
