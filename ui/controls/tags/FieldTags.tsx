import { useEffect, useEffectEvent, useRef, useState } from 'react'
import type { FieldKind } from '../../data/expression/tagGroups'
import { OpenTagsShortcut } from '../../store/shortcutRecords'
import { ButtonInInputField } from '../Button'
import { Tooltip } from '../Tooltip'
import { PopoverExpression } from './PopoverExpression'

type FieldTagsProps = {
  type: 'number' | 'text'
  tagType: FieldKind
  /** The field has the focus. */
  isEdited: boolean
  /** The field holds a tag already. */
  isTagged: boolean
  staticValue: string
  /** The expression that all layers share, and none where they differ. */
  tagValue: string
  isMixed: boolean
  /** Asked before the list opens, and may open it later. */
  onClick?: (open: () => void) => boolean | undefined
  onOpened?: () => void
  onTagChange: (expression: string) => void
}

/** Given to the field itself: the Tab key passes the button by, so the field tells screen readers of the list. */
export const opensTags = { 'aria-haspopup': 'dialog', 'aria-keyshortcuts': 'Alt+ArrowDown' } as const

/** The button that stands in a field while it is edited, and the list of tags that it opens. */
export function FieldTags(props: FieldTagsProps) {
  const { type, tagType, isEdited, isTagged, staticValue, tagValue, isMixed, onClick, onOpened, onTagChange } = props
  const place = useRef<HTMLSpanElement>(null)
  const [isOpen, setIsOpen] = useState(false)
  const wasOpenedByKey = useRef(false)
  const open = () => setIsOpen(true)
  const press = (isByKey: boolean) => {
    wasOpenedByKey.current = isByKey
    if (onClick?.(open) ?? true) {
      open()
    }
    onOpened?.()
  }
  const getField = () => place.current?.closest('label') ?? null
  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    if (event.altKey && event.keyCode === OpenTagsShortcut.keyCode) {
      // The browser would scroll the panel.
      event.preventDefault()
      press(true)
    }
  })
  useEffect(() => {
    const field = place.current?.closest('label')
    if (field && isEdited) {
      const listener = (event: KeyboardEvent) => onKeyDown(event)
      field.addEventListener('keydown', listener)
      return () => field.removeEventListener('keydown', listener)
    }
  }, [isEdited])
  return (
    // Without a box of its own: while the field rests, nothing would stand in it but a gap.
    <span ref={place} style={{ display: 'contents' }}>
      {isEdited && (
        <Tooltip title="Tags" shortcut={OpenTagsShortcut}>
          <ButtonInInputField
            activated={isTagged}
            // The Tab key leads from field to field.
            tabIndex={-1}
            // The field keeps the focus, and with it this button.
            onMouseDown={event => event.preventDefault()}
            onClick={() => press(false)}
          >
            Tags
          </ButtonInInputField>
        </Tooltip>
      )}
      {isOpen && (
        <PopoverExpression
          type={type}
          tagType={tagType}
          staticValue={staticValue}
          tagValue={tagValue}
          anchor={getField()}
          getOpener={() => (wasOpenedByKey.current && getField()?.querySelector('input')) || null}
          onClose={(isConfirmed, text) => {
            setIsOpen(false)
            // Where the layers differ the list begins with no text, which is not meant for all of them.
            if (isConfirmed && (text || !isMixed)) {
              onTagChange(text)
            }
          }}
        />
      )}
    </span>
  )
}
