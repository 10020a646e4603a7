import { type KeyboardEvent, useEffect, useEffectEvent, useId, useRef, useState } from 'react'
import { MAX_TEXT_INPUT_LENGTH } from '../../../share/constant/limits'
import { clamp } from '../../../share/util/math'
import { removeRestrictedChar } from '../../../share/util/text'
import type { FieldKind } from '../../data/expression/tagGroups'
import { beginEditing } from '../../store/finishEditing'
import { useAppSelector } from '../../store/hooks'
import { getProfileType } from '../../store/select/settings'
import { PageDownShortcut, PageUpShortcut } from '../../store/shortcutRecords'
import { ButtonTextSmallPrimary } from '../Button'
import fieldStyles from '../fields/Field.module.css'
import { FieldBox } from '../fields/FieldBox'
import { TypingKeys } from '../fields/TypingKeys'
import { useOwnUndo } from '../fields/useOwnUndo'
import styles from './Expression.module.css'
import { OptionList } from './OptionList'
import { TaggedInput } from './TaggedInput'
import { getFilteredOptions, getSearchText, insertOption, isBracketOpened } from './tagSearch'

/** Rows that Page Up and Page Down go over. */
const ITEM_PER_PAGE = 8
const STEPS: Readonly<Record<string, number>> = {
  ArrowUp: -1,
  ArrowDown: 1,
  PageUp: -ITEM_PER_PAGE,
  PageDown: ITEM_PER_PAGE,
}

type ExpressionProps = {
  /** A number is added to the static value; a text takes its place. */
  type: 'number' | 'text'
  tagType?: FieldKind
  staticValue: string
  /** The expression that has been written already. */
  tagValue: string
  onClose: (isConfirmed: boolean, text: string) => void
}

/** The field in which an expression is written, over all that can stand in it. */
export function Expression({ type, tagType = 'number', staticValue, tagValue, onClose }: ExpressionProps) {
  const profile = useAppSelector(getProfileType)
  const [start] = useState(tagValue || (type === 'text' ? staticValue : ''))
  const [text, setText] = useState(start)
  const [search, setSearch] = useState(() => findBegunTag(text, text.length))
  /** The value of the picked option; none while the keys are for the text. */
  const [picked, setPicked] = useState<string>()
  const input = useRef<HTMLInputElement>(null)
  const list = useRef<HTMLDivElement>(null)
  const listId = useId()
  const undo = useOwnUndo(text)

  // A press outside drops the text, but a save, and whatever else leaves the project, is to find it there.
  const finish = useEffectEvent(() => onClose(true, text))
  const isWritten = text !== start
  useEffect(() => {
    if (isWritten) {
      return beginEditing({ reasons: ['command'], finish: () => finish() })
    }
  }, [isWritten])

  const write = (next: string, at: number) => {
    setText(next)
    setSearch(getSearchText(next, at))
    setPicked(undefined)
  }
  const follow = (at: number) => search !== getSearchText(text, at) && setSearch(findBegunTag(text, at))
  const insert = (option: string) => {
    const field = input.current
    const at = field?.selectionStart ?? text.length
    const next = insertOption(text, at, option, search !== '' && search === getSearchText(text, at))
    if (field && next) {
      field.focus()
      // Typed text takes the place of a selection, and the browser can undo it.
      field.setSelectionRange(next.caret - option.length, field.selectionEnd)
      field.ownerDocument.execCommand('insertText', false, option)
      if (field.selectionEnd === field.value.length) {
        // The browser brings into sight only what comes from the keyboard.
        field.scrollLeft = field.scrollWidth
      }
      setSearch('')
      setPicked(undefined)
    }
  }
  const move = (step: number) => {
    const options = getFilteredOptions(profile, tagType, search)
    const from = picked === undefined ? -1 : options.indexOf(picked)
    if (step === -1 && from <= 0) {
      setPicked(undefined)
      return
    }
    const next = options[clamp(from + step, 0, options.length - 1)]
    const row = [...(list.current?.querySelectorAll<HTMLElement>('[role="option"]') ?? [])].find(
      ({ dataset }) => dataset.value === next,
    )
    // While something is searched for, functions are not shown.
    if (row) {
      setPicked(next)
      row.scrollIntoView({ block: 'center' })
    }
  }
  const onKeyDown = (event: KeyboardEvent) => {
    undo.onKeyDown(event)
    const step = STEPS[event.key]
    const isEnter = event.key === 'Enter' && !event.nativeEvent.isComposing
    if (step || isEnter) {
      event.preventDefault()
    }
    if (step) {
      move(step)
    } else if (isEnter && picked === undefined) {
      onClose(true, text)
    } else if (isEnter && picked !== undefined) {
      insert(picked)
    }
  }

  return (
    <>
      <div className={styles.writing}>
        {type === 'number' && <span className={styles.static}>{staticValue} +</span>}
        <FieldBox>
          <TaggedInput
            ref={input}
            className={fieldStyles.input}
            role="combobox"
            aria-label="Expression"
            aria-controls={listId}
            aria-expanded="true"
            aria-activedescendant={picked && `${listId}${picked}`}
            autoComplete="off"
            spellCheck={false}
            maxLength={MAX_TEXT_INPUT_LENGTH}
            value={text}
            onChange={({ currentTarget }) =>
              write(removeRestrictedChar(currentTarget.value), currentTarget.selectionStart ?? 0)
            }
            onSelect={({ currentTarget }) => follow(currentTarget.selectionStart ?? 0)}
            onKeyDown={onKeyDown}
          />
        </FieldBox>
        <ButtonTextSmallPrimary onClick={() => onClose(true, text)}>Done</ButtonTextSmallPrimary>
      </div>
      <OptionList
        ref={list}
        id={listId}
        profile={profile}
        tagType={tagType}
        search={search}
        picked={picked}
        onPick={insert}
      />
      <TypingKeys more={[PageDownShortcut, PageUpShortcut]} />
    </>
  )
}

/** The tag that is begun at the caret. At a word that is written already, all options are offered. */
const findBegunTag = (text: string, caret: number) => (isBracketOpened(text) ? getSearchText(text, caret) : '')
