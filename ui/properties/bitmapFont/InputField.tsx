/*
 * Keeps the typed text while a popup is open and reports it from either way out, the popup's
 * buttons or the field's own submit and cancel.
 */
import { useState } from 'react'
import { ContentsWithDirectInputField } from '../../controls/dialog/Contents'
import { Popup } from '../../controls/dialog/Popup'

type InputFieldProps = {
  title: string
  description: string
  /** OK waits until there is something to read. */
  isRequired?: boolean
  /**
   * A cancelled prompt may still pass on text, so `isConfirmed` decides.
   */
  onClose: (isConfirmed: boolean, text: string) => void
}

/** Asks for one text. */
export function InputField({ title, description, isRequired, onClose }: InputFieldProps) {
  const [text, setText] = useState('')
  // Spaces alone count as missing and block OK and submit alike, but the text is handed over
  // untrimmed.
  const isMissing = isRequired && !text.trim()
  return (
    <Popup
      title={title}
      cancelable
      okDisabled={isMissing}
      content={
        <ContentsWithDirectInputField
          defaultValue={text}
          description={description}
          onChange={setText}
          onSubmit={typed => !isMissing && onClose(true, typed)}
          onCancel={() => onClose(false, '')}
        />
      }
      onClose={isConfirmed => onClose(isConfirmed, text)}
    />
  )
}
