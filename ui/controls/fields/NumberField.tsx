import type { CSSProperties, KeyboardEvent } from 'react'
import { getCommonValue } from '../../../share/util/lists'
import { useStateValue } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { FieldTags, opensTags } from '../tags/FieldTags'
import { useNumberTags } from '../tags/useNumberTags'
import { withAnySource, withSelector } from '../valueControls'
import fieldStyles from './Field.module.css'
import { FieldBox } from './FieldBox'
import styles from './NumberField.module.css'
import { type Direction, fixNumber, getSpinnerStep, isAtMax, limitNumber, readNumber, takeStep } from './numberRules'
import { Spinner } from './Spinner'
import { Titled } from './Titled'
import { TypingKeys } from './TypingKeys'
import { useTyping } from './useTyping'

/** One bound for all, or one for each selected element; the field then keeps to what all of them allow. */
type Bound = number | ((state: RootState) => readonly number[])

type NumberTagProps = {
  /** The expression that is added to each value. */
  tagSelector?: (state: RootState) => readonly (string | undefined)[]
  /** Gets the expression from the list of tags. Without it the field has no such list. */
  onTagChange?: (expression: string) => void
  /** Asked before that list opens. Where it does not answer with true, it can open the list later. */
  onClickTag?: (open: () => void) => boolean
}

type NumberProps = NumberTagProps & {
  /** Stands above the field. */
  title?: string
  /** The name for screen readers, where it has no title. */
  label?: string
  min?: Bound
  max?: Bound
  /** The step of the arrow keys and the spinner. */
  step?: number
  /** Decimals that are kept; all of them for -1. */
  decimalPoint?: number
  /** Stands inside the field, such as "X" or "%". */
  symbol?: string
  /** Follows the number, as long as it is not edited. */
  unit?: string
  disabled?: boolean
  isWrong?: boolean
  /** -1 for one field of many, which the arrow keys reach. */
  tabIndex?: number
  style?: CSSProperties
  /** Gets each number that is meant: at Enter, when the field is left, and at each step. */
  onChange: (value: number) => void
}

/** Symbols that belong to a number, and leave their room to "Mixed"; letters tell which field it is. */
const UNITS = ['%', '°']

/** The number that all values share, "Mixed" where they differ. */
export function NumberFieldWithValue(props: NumberProps & { values: readonly number[] }) {
  const { values, title, label = title, min, max, step = 1, decimalPoint = -1, symbol, unit = '' } = props
  const { disabled, isWrong, tabIndex, style, onChange, tagSelector, onTagChange, onClickTag } = props
  const rules = {
    min: useBound(min, Number.MIN_SAFE_INTEGER, Math.max),
    max: useBound(max, Number.MAX_SAFE_INTEGER, Math.min),
    step,
    decimalPoint,
  }
  const [first] = values
  const common = getCommonValue(values)
  const isMixed = values.length > 0 && common === undefined

  const tags = useNumberTags({ isOn: !!onTagChange && !disabled, values, ...rules, tagSelector })

  const report = (value: number | undefined) => value !== undefined && onChange(value)
  const typing = useTyping({
    text: common === undefined ? '' : String(fixNumber(common, decimalPoint)),
    onCommit: typed => report(limitNumber(readNumber(typed), rules)),
  })
  const hasTagButton = !!onTagChange && typing.isEdited
  // Several numbers become one, also where the first of them can't go on.
  const move = (direction: Direction, by: number) =>
    report(isMixed ? limitNumber((first ?? 0) + direction * by, rules) : takeStep(first ?? 0, direction, by, rules))

  const onKeyDown = (event: KeyboardEvent) => {
    if ((event.key === 'ArrowUp' || event.key === 'ArrowDown') && !event.altKey) {
      event.preventDefault()
      typing.type(undefined)
      move(event.key === 'ArrowUp' ? 1 : -1, step)
    }
    typing.inputProps.onKeyDown(event)
  }
  const rest = isMixed ? 'Mixed' : typing.text && typing.text + unit
  return (
    <Titled title={title} result={tags.result} hasTags={!!onTagChange} style={style}>
      <FieldBox className={styles.number}>
        <input
          {...typing.inputProps}
          {...(onTagChange && opensTags)}
          className={fieldStyles.input}
          aria-label={label}
          aria-invalid={isWrong}
          aria-description={tags.expression || UNITS.find(one => one === symbol && !label?.endsWith(one))}
          inputMode="decimal"
          tabIndex={tabIndex}
          disabled={disabled}
          data-mixed={isMixed || undefined}
          placeholder={isMixed ? 'Mixed' : undefined}
          value={typing.isEdited ? typing.text : rest}
          onChange={typing.read}
          onKeyDown={onKeyDown}
        />
        {symbol && !hasTagButton && !(isMixed && UNITS.includes(symbol)) && (
          <span className={styles.symbol}>{symbol}</span>
        )}
        {onTagChange && (
          <FieldTags
            type="number"
            tagType="number"
            isEdited={typing.isEdited}
            isTagged={tags.isTagged}
            staticValue={isMixed ? 'Mixed' : typing.text}
            tagValue={tags.expression}
            isMixed={tags.isMixed}
            onClick={onClickTag}
            onOpened={typing.commit}
            onTagChange={onTagChange}
          />
        )}
        {common !== undefined && !disabled && !hasTagButton && (
          <Spinner
            isAtMin={common <= rules.min}
            isAtMax={isAtMax(common, rules)}
            onStep={direction => move(direction, getSpinnerStep(common, direction, rules))}
          />
        )}
        {typing.isEdited && <TypingKeys />}
      </FieldBox>
    </Titled>
  )
}

export const NumberFieldWithSelector = withSelector<number, NumberProps>(NumberFieldWithValue)
export const NumberField = withAnySource<number, NumberProps>(NumberFieldWithValue, NumberFieldWithSelector)

function useBound(bound: Bound | undefined, widest: number, join: (...all: number[]) => number): number {
  const isSelector = typeof bound === 'function'
  const bounds = useStateValue(state => (isSelector ? bound(state) : []), isSelector)
  return join(widest, ...(typeof bound === 'number' ? [bound] : bounds))
}
