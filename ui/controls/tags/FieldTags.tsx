import { useDeferredValue, useRef, useState } from 'react'
import type { FieldKind } from '../../data/expression/tagGroups'
import { ButtonInInputField } from '../Button'
import { PopoverExpression } from './PopoverExpression'

type FieldTagsProps = {
  type: 'number' | 'text'
  tagType: FieldKind
  /** The field has the focus. */
  isEdited: boolean
  /** It holds a tag already. */
  isTagged: boolean
  staticValue: string
  tagValue: string
  /** Asked before the list opens, which it can also do later. */
  onClick?: (open: () => void) => boolean | undefined
  /** Right after that. */
  onOpened?: () => void
  onTagChange: (expression: string) => void
}

/** The button that stands in a field while it is edited, and the list of tags that it opens. */
export function FieldTags(props: FieldTagsProps) {
  const { type, tagType, isEdited, isTagged, staticValue, tagValue, onClick, onOpened, onTagChange } = props
  const place = useRef<HTMLSpanElement>(null)
  const [isOpen, setIsOpen] = useState(false)
  const [hasFocus, setHasFocus] = useState(false)
  // The Tab key ends the editing before it reaches the button.
  const wasEdited = useDeferredValue(isEdited)
  const open = () => setIsOpen(true)
  return (
    <span ref={place}>
      {(isEdited || wasEdited || hasFocus) && (
        <ButtonInInputField
          activated={isTagged}
          onFocus={() => setHasFocus(true)}
          onBlur={() => setHasFocus(false)}
          // The field keeps the focus, and with it this button.
          onMouseDown={event => event.preventDefault()}
          onClick={() => {
            if (onClick?.(open) ?? true) {
              open()
            }
            onOpened?.()
          }}
        >
          Tags
        </ButtonInInputField>
      )}
      {isOpen && (
        <PopoverExpression
          type={type}
          tagType={tagType}
          staticValue={staticValue}
          tagValue={tagValue}
          anchor={place.current?.closest('label') ?? null}
          onClose={(isConfirmed, text) => {
            setIsOpen(false)
            if (isConfirmed) {
              onTagChange(text)
            }
          }}
        />
      )}
    </span>
  )
}
