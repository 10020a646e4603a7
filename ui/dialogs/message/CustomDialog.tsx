/*
 * Shows a dialog whose content is a ready component, a diagnosis or a text, tried in that order,
 * while the rest of its options pass straight on to the popup.
 */
import { Contents } from '../../controls/dialog/Contents'
import { Popup } from '../../controls/dialog/Popup'
import type { CustomContent, DialogProps } from '../../store/dialogs'
import { Diagnosis } from '../publish/Diagnosis'
import { WITH_ICON } from './MessageDialog'

/** A dialog with any title and content, such as those of plug-ins. */
export function CustomDialog({ options, onClose }: DialogProps<'CustomDialog'>) {
  const { title, content, handleClose, ...frame } = options
  const close = (isConfirmed: boolean) => {
    handleClose?.(isConfirmed)
    onClose()
  }
  return (
    <Popup
      {...frame}
      isRisky={frame.cancelable}
      title={title}
      content={<Content content={content} />}
      onClose={close}
    />
  )
}

function Content({ content }: { content: CustomContent }) {
  if ('component' in content) {
    return content.component
  }
  if ('diagnosis' in content) {
    return <Diagnosis result={content.diagnosis} />
  }
  // Without an icon the part in brackets gives undefined, and the text is drawn by the plain
  // Contents.
  const Message = (content.icon && WITH_ICON[content.icon]) ?? Contents
  return <Message message={content.text} />
}
