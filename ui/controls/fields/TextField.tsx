import { type CSSProperties, type Ref, useImperativeHandle } from 'react'
import { MAX_TEXT_INPUT_LENGTH } from '../../../share/constant/limits'
import { removeRestrictedChar } from '../../../share/util/text'
import type { FieldKind } from '../../data/expression/tagGroups'
import { FieldTags, opensTags } from '../tags/FieldTags'
import { TaggedInput } from '../tags/TaggedInput'
import { type RunSelector, useTextTags } from '../tags/useTextTags'
import { withAnySource, withSelector } from '../valueControls'
import { ClearButton } from './ClearButton'
import styles from './Field.module.css'
import { FieldBox } from './FieldBox'
import { Titled } from './Titled'
import { TypingKeys } from './TypingKeys'
import { useTyping } from './useTyping'

export type TextFieldHandle = {
  /** Gives the focus up, and drops what was typed. */
  blur: () => void
}

type TextTagProps = {
  /** The kind of tags that are offered. */
  tagType?: FieldKind
  /** The runs of the selected texts, so that the field can tell what they say now. */
  expressionSelector?: RunSelector
  /** Gets the text from the list of tags. Without it the field has no such list. */
  onTagChange?: (text: string) => void
}

type TextProps = TextTagProps & {
  /** Stands above the field. */
  title?: string
  /** The name for screen readers, where it has no title. */
  label?: string
  placeHolder?: string
  /** Stands in place of values that differ. */
  mixedPlaceHolder?: string
  autoFocus?: boolean
  /** Offers to empty the field while it is edited. */
  clearButton?: boolean
  type?: 'text' | 'password'
  /** The name that comes back with the text. */
  name?: string
  disabled?: boolean
  /** The text can be copied, not changed. */
  readOnly?: boolean
  isWrong?: boolean
  /** Why the text is wrong. It stands beside the field, and screen readers tell it with the field. */
  fault?: string
  style?: CSSProperties
  /** Called when the text has changed and is meant: after Enter, or when the field is left. */
  onChange?: (text: string, name?: string) => void
  /** Called at every letter. */
  onChangeDynamic?: (text: string) => void
  /** Called at Enter, unless the field is empty. With `false` for an answer the next letters go there again. */
  onSubmit?: (text: string) => unknown
  /** Called at Escape. */
  onCancel?: (text: string) => void
  onClearClicked?: () => void
  /** Called when the field has lost the focus, whatever became of the text. */
  onBlur?: (text: string) => void
  ref?: Ref<TextFieldHandle>
}

/** The text that all values share, "Mixed" where they differ. */
export function TextFieldWithValue(props: TextProps & { values: readonly string[] }) {
  const { values, title, label = title, mixedPlaceHolder = 'Mixed', autoFocus, clearButton, type, name } = props
  const { disabled, readOnly, fault, isWrong = !!fault, style, ref } = props
  const { onChange, onChangeDynamic, onSubmit, onCancel, onClearClicked } = props
  const { onBlur, tagType = 'text', onTagChange } = props
  const [first = ''] = values
  const isMixed = values.some(value => value !== first)
  const { placeHolder = isMixed ? mixedPlaceHolder : undefined } = props

  const typing = useTyping({
    text: isMixed ? '' : first,
    onCommit: text => onChange?.(text, name),
    onLeave: (text, isDropped) => {
      const report = isDropped ? onCancel : onChangeDynamic
      report?.(text)
    },
    onLeft: onBlur,
    onEnter: text => !onSubmit || (text !== '' && onSubmit(text)),
  })
  useImperativeHandle(ref, () => ({ blur: () => typing.leave(true) }))

  const Input = onTagChange ? TaggedInput : 'input'
  const tags = useTextTags(!!onTagChange, props.expressionSelector)
  return (
    <Titled title={title} result={isMixed ? undefined : tags.result} hasTags={!!onTagChange} style={style}>
      <FieldBox>
        <Input
          {...typing.inputProps}
          {...(onTagChange && opensTags)}
          className={styles.input}
          type={type}
          name={name}
          aria-label={label}
          aria-invalid={isWrong}
          aria-description={fault}
          maxLength={MAX_TEXT_INPUT_LENGTH}
          autoFocus={autoFocus}
          disabled={disabled}
          readOnly={readOnly}
          data-mixed={isMixed || undefined}
          placeholder={placeHolder}
          value={typing.isEdited || !isMixed ? typing.text : mixedPlaceHolder}
          onChange={event => {
            const text = removeRestrictedChar(event.currentTarget.value)
            typing.type(text)
            onChangeDynamic?.(text)
          }}
        />
        {clearButton && typing.isEdited && typing.text && (
          <ClearButton
            onClear={() => {
              typing.clear()
              onChangeDynamic?.('')
              onClearClicked?.()
            }}
          />
        )}
        {onTagChange && (
          <FieldTags
            type="text"
            tagType={tagType}
            isEdited={typing.isEdited}
            isTagged={tags.isTagged}
            staticValue={isMixed ? '' : first}
            tagValue={isMixed ? '' : first}
            isMixed={isMixed}
            onOpened={typing.commit}
            onTagChange={onTagChange}
          />
        )}
        {typing.isEdited && <TypingKeys />}
      </FieldBox>
    </Titled>
  )
}

export const TextFieldWithSelector = withSelector<string, TextProps>(TextFieldWithValue)
export const TextField = withAnySource<string, TextProps>(TextFieldWithValue, TextFieldWithSelector)
