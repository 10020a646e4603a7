/*
 * Shows the text of its options as a warning in a popup and passes the answer to handleClose, if
 * there is one, before onClose runs.
 */
import { Message } from '../../controls/dialog/Message'
import { Popup } from '../../controls/dialog/Popup'
import type { DialogProps } from '../../store/dialogs'

export function WarningDialog({ options, onClose }: DialogProps<'WarningDialog'>) {
  const { msg, cancelable, size, handleClose } = options
  const close = (isConfirmed: boolean) => {
    handleClose?.(isConfirmed)
    onClose()
  }
  return (
    <Popup
      title="Warning"
      size={size}
      cancelable={cancelable}
      content={<Message kind="warning" text={msg} />}
      onClose={close}
    />
  )
}
