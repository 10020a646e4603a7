import { ChevronDown, ChevronUp } from 'lucide-react'
import { type CSSProperties, type KeyboardEvent, type ReactNode, useMemo, useState } from 'react'
import { PlainButton } from '../Button'
import { CutText } from '../CutText'
import { classes } from '../classes'
import { Titled } from '../fields/Titled'
import { PopoverFrame } from '../PopoverFrame'
import { type ValueControlProps, withAnySource, withSelector } from '../valueControls'
import { DEFAULT_ITEM_COUNT, List, OptionText } from './List'
import { type Entry, listRows, type Option, type OptionRow, type OptionValue, readChoice } from './options'
import styles from './SelectList.module.css'

type ListProps<Value extends OptionValue> = {
  options: readonly Entry<Value>[]
  /** Stands above the field. */
  title?: string
  /** The name for screen readers, where it has no title. */
  label?: string
  disabled?: boolean
  isWrong?: boolean
  style?: CSSProperties
  /** The style of the text. */
  fieldStyle?: CSSProperties
  /** Pixels of the widest row. */
  maxWidth?: number
  /** Draws a row; `OptionText` is what an ordinary one shows. */
  customOptionElement?: (option: Option<Value>, isChecked: boolean, isCurrent: boolean) => ReactNode
  /** The list has no field, and is open from the start. Its owner takes it away once it has closed. */
  defaultOpen?: boolean
  /** The element that such a list hangs from, when it was opened there. A press on it is its owner's. */
  opener?: HTMLElement | null
  onClosed?: () => void
  /** Gets what was chosen, also when nothing changes, with its place in its own list and that of its group. */
  onChange: (value: Value, index: number, groupIndex?: number) => void
}

/** The choice that all values share, and the others in a list below it. */
function AnySelectList(props: ListProps<OptionValue> & { values: readonly OptionValue[] }) {
  const { values, options, title, label = title, disabled, isWrong, style, fieldStyle, maxWidth } = props
  const { customOptionElement, defaultOpen, opener, onClosed, onChange } = props
  const [isOpen, setIsOpen] = useState(defaultOpen ?? false)
  const [own, setAnchor] = useState<HTMLElement | null>(null)
  const anchor = opener ?? own
  const rows = useMemo(() => listRows(options), [options])
  const { text, isMixed, shared, isChecked } = readChoice(options, rows, values)
  // A single option can still be chosen where the elements have another value.
  const isOnlyChoice = rows.length === 1 && !!shared
  const canOpen = !disabled && rows.length > 0

  const open = () => setIsOpen(canOpen)
  const close = () => {
    setIsOpen(false)
    onClosed?.()
  }
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key === 'ArrowDown') {
      event.preventDefault()
      open()
    }
  }
  const choose = ({ option, index, groupIndex }: OptionRow) => {
    onChange(option.value, index, groupIndex)
    close()
  }
  const leave = () => {
    anchor?.focus()
    close()
  }
  const Arrow = isOpen ? ChevronUp : ChevronDown
  const first = shared ?? (rows.length > DEFAULT_ITEM_COUNT && rows.find(({ option }) => option.value === values[0]))
  return (
    <>
      {defaultOpen ? (
        <span ref={setAnchor} />
      ) : isOnlyChoice ? (
        <Titled title={title} style={style}>
          <CutText text={text} className={styles.only} style={fieldStyle} />
        </Titled>
      ) : (
        <Titled title={title} style={style}>
          <PlainButton
            ref={setAnchor}
            role="combobox"
            aria-haspopup="listbox"
            aria-expanded={isOpen}
            aria-label={label}
            aria-invalid={isWrong}
            disabled={disabled}
            className={classes(styles.field, isMixed && styles.mixed)}
            onClick={isOpen ? close : open}
            onKeyDown={onKeyDown}
          >
            <CutText text={text} style={fieldStyle} />
            {canOpen && <Arrow className="icon s12" />}
          </PlainButton>
        </Titled>
      )}
      {isOpen && anchor && (
        <PopoverFrame anchor={anchor} toggle={anchor} onClose={close}>
          <List
            label={label}
            rows={rows}
            isChecked={isChecked}
            start={first ? rows.indexOf(first) : -1}
            maxWidth={maxWidth}
            drawRow={({ option }, isRowChecked, isCurrent) =>
              customOptionElement ? (
                customOptionElement(option, isRowChecked, isCurrent)
              ) : (
                <OptionText label={option.label} isChecked={isRowChecked} isCurrent={isCurrent} />
              )
            }
            onChoose={choose}
            onLeave={leave}
          />
        </PopoverFrame>
      )}
    </>
  )
}

type SelectListProps<Value extends OptionValue> = ValueControlProps<Value, ListProps<Value>>
type SelectListView = <Value extends OptionValue>(props: SelectListProps<Value>) => ReactNode

export const SelectListWithValue = AnySelectList as <Value extends OptionValue>(
  props: ListProps<Value> & { values: readonly Value[] },
) => ReactNode
const WithSelector = withSelector<OptionValue, ListProps<OptionValue>>(AnySelectList)
/** The values of the options decide what the list reports. */
export const SelectList = withAnySource<OptionValue, ListProps<OptionValue>>(
  AnySelectList,
  WithSelector,
) as SelectListView
