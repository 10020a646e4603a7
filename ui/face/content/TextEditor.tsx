import { type KeyboardEvent, useCallback, useEffect, useEffectEvent, useRef, useState } from 'react'
import { MAX_TEXT_INPUT_LENGTH } from '../../../share/constant/limits'
import type { Element } from '../../../share/types/element'
import type { FontInfo } from '../../../share/types/propertyValues'
import { removeRestrictedChar } from '../../../share/util/text'
import { Shortcut } from '../../controls/Shortcut'
import { isElementTextEditable } from '../../model/elements/elementKinds'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import { beginEditing, type EditingReason } from '../../store/finishEditing'
import { useAppDispatch, useElementValue } from '../../store/hooks'
import { isComplicationOverridden } from '../../store/select/complicationData'
import { getTextExpressionRawValue } from '../../store/select/expressionValues'
import { basicTextInputShortcutInfos } from '../../store/shortcutRecords'
import { setTextProperty } from '../../store/watchface/texts'
import { useSurface } from '../surface'
import type { Surroundings } from '../values/surroundings'
import type { ContentProps } from './content'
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
    // The field has gone with a lock, and must not take the focus when that is opened again.
    setIsFocused(false)
  }
  return {
    isEditing: isReachable && isFocused,
    focusProps: isReachable ? { tabIndex: 0, onFocus: () => setIsFocused(true) } : undefined,
    stop,
  }
}

/** The text as the designer types it. It is kept for every reason to stop but Escape. */
export function TextEditor({ id, around, font, onEnd }: ContentProps & { font: FontInfo; onEnd: () => void }) {
  const dispatch = useAppDispatch()
  const input = useRef<HTMLInputElement>(null)
  const { style, fill: color, align: textAlign } = useTextLook(id, around, font)
  const stored = useElementValue(id, getEditedText)
  const [text, setText] = useState(stored)
  /** How often a command has come in between, such as a save. The designer types on after it. */
  const [commands, setCommands] = useState(0)
  const finish = useEffectEvent((reason?: EditingReason) => {
    if (text !== stored) {
      const change = { id, category: 'text', propName: 'text', propValue: text } as const
      dispatchUndoable(dispatch, setTextProperty(change))
    }
    if (reason === 'command') {
      setCommands(commands + 1)
    } else {
      onEnd()
    }
  })
  const stopEditing = useRef(() => {})
  useEffect(() => input.current?.focus(), [])
  // biome-ignore lint/correctness/useExhaustiveDependencies: a command has ended the edit before
  useEffect(() => {
    const stop = beginEditing({ node: input.current, finish: reason => finish(reason) })
    stopEditing.current = stop
    return stop
  }, [commands])

  const onKeyDown = (event: KeyboardEvent) => {
    // An Enter can also end a syllable.
    if (event.nativeEvent.isComposing) {
      return
    }
    if (event.key === 'Escape') {
      event.preventDefault()
      stopEditing.current()
      onEnd()
    } else if (event.key === 'Enter') {
      event.preventDefault()
      input.current?.blur()
    }
  }
  return (
    <>
      <input
        ref={input}
        className={styles.input}
        style={{ ...style, color, textAlign }}
        aria-label="Text"
        maxLength={MAX_TEXT_INPUT_LENGTH}
        value={text}
        onChange={event => setText(removeRestrictedChar(event.currentTarget.value))}
        onKeyDown={onKeyDown}
        onBlur={() => {
          stopEditing.current()
          finish()
        }}
        onPointerDown={event => event.stopPropagation()}
        onDragStart={event => event.preventDefault()}
        onDrop={event => event.preventDefault()}
      />
      <Shortcut shortcuts={basicTextInputShortcutInfos} callback={() => {}} />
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
