/*
 * Draws a message with an icon in a popup under one of two titles, and shares its table of icons
 * with CustomDialog.
 */
import * as contents from '../../controls/dialog/Contents'
import { Popup } from '../../controls/dialog/Popup'
import type { DialogProps, MessageOptions } from '../../store/dialogs'

export const WarningDialog = (props: DialogProps<'WarningDialog'>) => <MessageDialog title="Warning" {...props} />
export const NoticeDialog = (props: DialogProps<'NoticeDialog'>) => <MessageDialog title="Notice" {...props} />

export const WITH_ICON = {
  Warning: contents.ContentsWithWarningIcon,
  Error: contents.ContentsWithErrorIcon,
  Info: contents.ContentsWithInfoIcon,
  Complete: contents.ContentsWithCompleteIcon,
}

type MessageDialogProps = { title: string; options: MessageOptions; onClose: () => void }

function MessageDialog({ title, options, onClose }: MessageDialogProps) {
  // A NoticeDialog without an icon in its options gets the one for warnings too, since the default
  // does not look at the title.
  const { msg = '', icon = 'Warning', handleClose, ...frame } = options
  const MessageWithIcon = WITH_ICON[icon]
  const close = (isConfirmed: boolean) => {
    handleClose?.(isConfirmed)
    onClose()
  }
  // Only a text gets the icon. Other content is drawn as it is.
  return (
    <Popup
      {...frame}
      isRisky={frame.cancelable}
      title={title}
      content={typeof msg === 'string' ? <MessageWithIcon message={msg} /> : msg}
      onClose={close}
    />
  )
}
