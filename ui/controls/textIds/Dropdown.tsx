import { type KeyboardEvent, useId, useRef, useState } from 'react'
import { openDialog } from '../../store/dialogs'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { filterStringResource, getDefaultStringResourceMap } from '../../store/select/texts'
import { ButtonTextSmall } from '../Button'
import { BottomButton } from '../dialog/BottomButton'
import { SearchField } from '../fields/SearchField'
import { TypingKeys } from '../fields/TypingKeys'
import { PopoverFrame } from '../PopoverFrame'
import styles from './LocalizationTextField.module.css'
import { openTextDialog } from './openTextDialog'
import { TextRow } from './TextRow'

type DropdownProps = {
  anchor: HTMLElement | null
  /** The button that has opened the list, and closes it. */
  toggle: HTMLElement | null
  side?: 'left' | 'right'
  /** The bound Text ID. */
  textId: string
  manageTextIDDisabled?: boolean
  onReset?: () => void
  onPick: (textId: string) => void
  onClose: () => void
}

/** The designer's texts by their Text IDs, to choose one, write another one, or change one. It stays open for that. */
export function Dropdown(props: DropdownProps) {
  const { anchor, toggle, side = 'right', textId, manageTextIDDisabled, onReset, onPick, onClose } = props
  const store = useAppStore()
  const texts = useAppSelector(state => getDefaultStringResourceMap(state, 'user'))
  const [search, setSearch] = useState('')
  /** The row that Enter picks; -1 for none. */
  const [current, setCurrent] = useState(-1)
  const content = useRef<HTMLDivElement>(null)
  const listId = useId()
  const found = filterStringResource(texts, search)

  const pick = (id: string) => {
    onPick(id)
    setCurrent(-1)
  }
  const focusSearch = () => content.current?.querySelector('input')?.focus()
  const onKeyDown = (event: KeyboardEvent) => {
    const step = { ArrowUp: -1, ArrowDown: 1 }[event.key]
    const picked = found[current]
    if (step === -1 && current <= 0) {
      setCurrent(-1)
      focusSearch()
    } else if (step && found.length > 0) {
      const next = Math.min(current + step, found.length - 1)
      setCurrent(next)
      content.current?.querySelectorAll('[role="option"]')[next]?.scrollIntoView({ block: 'center' })
    } else if (event.key === 'Enter' && !event.nativeEvent.isComposing && picked) {
      pick(picked[0])
    }
    if (step || event.key === 'Enter') {
      event.preventDefault()
    }
  }
  return (
    <PopoverFrame
      anchor={anchor}
      side={side}
      align={side === 'left' ? 'center' : 'start'}
      toggle={toggle}
      className={styles.popover}
      onClose={onClose}
    >
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the arrow keys go through the list from everywhere in it */}
      <div
        ref={content}
        className={styles.search}
        // The keys go on after a click, also after one that opens a dialog.
        onClick={focusSearch}
        onKeyDown={onKeyDown}
        onContextMenu={event => event.preventDefault()}
      >
        <SearchField
          autoFocus
          value={search}
          onChange={next => {
            setSearch(next)
            setCurrent(-1)
          }}
        />
        <div className={styles.buttons}>
          {onReset && (
            <ButtonTextSmall className={styles.reset} onClick={onReset}>
              Reset
            </ButtonTextSmall>
          )}
          <ButtonTextSmall
            onClick={() => {
              // The new one shows whatever was searched for before.
              setSearch('')
              openTextDialog(store)
            }}
          >
            Add new
          </ButtonTextSmall>
          <ButtonTextSmall
            disabled={manageTextIDDisabled}
            onClick={() => store.dispatch(openDialog('SettingDialog', { tabType: 'DATA' }))}
          >
            Manage Text ID
          </ButtonTextSmall>
        </div>
        <div className={styles.heads}>
          <span>ID</span>
          <span>Default value</span>
        </div>
        <div
          role="listbox"
          aria-label="Text IDs"
          tabIndex={-1}
          aria-activedescendant={current >= 0 ? `${listId}${current}` : undefined}
          className={styles.list}
        >
          {found.map(([id, text], index) => (
            <TextRow
              key={id}
              id={`${listId}${index}`}
              textId={id}
              text={text}
              isBound={id === textId}
              isCurrent={index === current}
              onReach={() => setCurrent(index)}
              onPick={() => pick(id)}
              onEdit={() => openTextDialog(store, id)}
            />
          ))}
          {found.length === 0 && <p className={styles.empty}>{search ? 'No Text IDs found' : 'No Text IDs'}</p>}
        </div>
      </div>
      <BottomButton onClose={onClose} />
      <TypingKeys />
    </PopoverFrame>
  )
}
