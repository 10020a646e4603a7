import { useCallback, useEffect, useState } from 'react'
import { MAX_TEXT_INPUT_LENGTH } from '../../../share/constant/limits'
import type { Element } from '../../../share/types/element'
import type { FontInfo } from '../../../share/types/propertyValues'
import { removeRestrictedChar } from '../../../share/util/text'
import { TypingKeys } from '../../controls/fields/TypingKeys'
import { useTyping } from '../../controls/fields/useTyping'
import { isElementTextEditable } from '../../model/elements/elementTypes'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import { useAppDispatch, useElementValue } from '../../store/hooks'
import { isComplicationOverridden } from '../../store/select/complicationData'
import { getTextExpressionRawValue } from '../../store/select/expressionValues'
import { setTextProperty } from '../../store/watchface/texts'
import { useSurface } from '../surface'
import type { Surroundings } from '../values/surroundings'
import type { ContentProps } from './contentProps'
import styles from './TextEditor.module.css'
import { useTextLook } from './useTextLook'

/** On the canvas, a text that gets the focus can be typed into. */
export function useTextEditor(id: string, { isMasked, isLocked }: Surroundings) {
  const { isEditable } = useSurface()
  const canEdit = useElementValue(id, element => !element.lock && isElementTextEditable(element))
  const [isFocused, setIsFocused] = useState(false)
  const stop = useCallback(() => setIsFocused(false), [])
  const isReachable = isEditable && canEdit && !isMasked && !isLocked
  if (isFocused && !isReachable) {
    // A lock has taken the field away, which must not take the focus when the layer is unlocked.
    setIsFocused(false)
  }
  return {
    isEditing: isReachable && isFocused,
    focusProps: isReachable
      ? { role: 'img', 'aria-label': 'Text', tabIndex: 0, onFocus: () => setIsFocused(true) }
      : undefined,
    stop,
  }
}

/** The sides are those of the drawn text, whichever way that is read. */
const SIDES = { start: 'left', center: 'center', end: 'right' } as const

/** The text as the designer types it. Every end of the typing keeps it, except Escape. */
export function TextEditor({ id, around, font, onEnd }: ContentProps & { font: FontInfo; onEnd: () => void }) {
  const dispatch = useAppDispatch()
  const { style, fill: color, align } = useTextLook(id, around, font)
  const { inputProps, text, type } = useTyping({
    text: useElementValue(id, getEditedText),
    keepsText: true,
    onCommit(propValue) {
      dispatchUndoable(dispatch, setTextProperty({ id, category: 'text', propName: 'text', propValue }))
    },
    onLeft: onEnd,
  })
  const { ref: input } = inputProps
  useEffect(() => input.current?.focus(), [input])
  return (
    <>
      <input
        {...inputProps}
        className={styles.input}
        style={{ ...style, color, textAlign: SIDES[align] }}
        aria-label="Text"
        maxLength={MAX_TEXT_INPUT_LENGTH}
        value={text}
        onChange={event => type(removeRestrictedChar(event.currentTarget.value))}
        onPointerDown={event => event.stopPropagation()}
      />
      <TypingKeys />
    </>
  )
}

/** A part of a complication shows what the designer has typed over its data. */
function getEditedText(element: Element): string {
  const { text } = element.categories
  if (element.complicationField) {
    return isComplicationOverridden(element) ? (text?.properties.text.value ?? '') : ''
  }
  return getTextExpressionRawValue(text?.properties.text.expression) ?? text?.properties.text.value ?? ''
}
