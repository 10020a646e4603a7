import {
  Bold,
  CaseLower,
  CaseSensitive,
  CaseUpper,
  Italic,
  type LucideIcon,
  Strikethrough,
  TextAlignCenter,
  TextAlignEnd,
  TextAlignStart,
  Underline,
} from 'lucide-react'
import type { TextAlign } from '../../../share/types/propertyValues'
import { IconButton } from '../../controls/Button'
import { LetterSpacing as LetterSpacingIcon } from '../../controls/icons/letters'
import { Shortcut } from '../../controls/Shortcut'
import { useAppSelector, useStateValue } from '../../store/hooks'
import { getPropertyDisabledValue } from '../../store/select/complicationData'
import { containCurvedText, isBitmapFontContained, isLetterSpacingSupported } from '../../store/select/textValues'
import { CenterAlignShortcut, LeftAlignShortcut, RightAlignShortcut } from '../../store/shortcutRecords'
import {
  getCommonStyle,
  letterCaseEdit,
  letterSpacingEdit,
  type StyleName,
  textAlignEdit,
  toggleCommonStyle,
} from '../edits/text'
import { ChoiceRow } from '../rows/ChoiceRow'
import { NumberRow } from '../rows/NumberRow'
import { useUndoable } from '../rows/useEdit'
import styles from './texts.module.css'

/** The place of a text in its box, and the look of its letters in any font. */
export function TextStyleView() {
  const { isLocked, isBitmap, hasSpacing } = useStateValue(state => ({
    isLocked: getPropertyDisabledValue(state),
    isBitmap: isBitmapFontContained(state),
    hasSpacing: isLetterSpacingSupported(state),
  }))
  return (
    <>
      <div className={styles.line}>
        <Alignment />
        {!isLocked && <Styles />}
      </div>
      <div className={styles.line}>
        {!isLocked && (
          <ChoiceRow edit={letterCaseEdit} label="Letter case" choices={LETTER_CASES} disabled={isBitmap} />
        )}
        {hasSpacing && (
          <div className={styles.spacing}>
            <LetterSpacingIcon className="icon s14" />
            <NumberRow edit={letterSpacingEdit} label="Letter spacing" symbol="%" decimalPoint={-1} />
          </div>
        )}
      </div>
    </>
  )
}

function Alignment() {
  const change = useUndoable()
  const align = (pressed: string) => {
    const choice = ALIGNMENTS.find(({ shortcut }) => shortcut.name === pressed)
    if (choice) {
      change(state => textAlignEdit.change(choice.value, state))
    }
  }
  return (
    <>
      <Shortcut shortcuts={ALIGNMENTS.map(({ shortcut }) => shortcut)} callback={align} />
      <ChoiceRow edit={textAlignEdit} label="Alignment" choices={ALIGNMENTS} />
    </>
  )
}

const makeAlignment = (value: TextAlign, Icon: LucideIcon, shortcut: typeof LeftAlignShortcut) => ({
  value,
  label: shortcut.name,
  icon: <Icon className="icon s14" />,
  shortcut,
})
const ALIGNMENTS = [
  makeAlignment('start', TextAlignStart, LeftAlignShortcut),
  makeAlignment('center', TextAlignCenter, CenterAlignShortcut),
  makeAlignment('end', TextAlignEnd, RightAlignShortcut),
]

function Styles() {
  const change = useUndoable()
  const style = useAppSelector(getCommonStyle)
  const { isBitmap, isCurved } = useStateValue(state => ({
    isBitmap: isBitmapFontContained(state),
    isCurved: containCurvedText(state),
  }))
  return (
    <div className={styles.styles}>
      {STYLES.map(({ name, label, Icon, isLine }) => (
        <IconButton
          key={name}
          label={label}
          isOn={style[name]}
          disabled={isBitmap || (isLine && isCurved)}
          onClick={() => change(state => toggleCommonStyle(state, name))}
        >
          <Icon className="icon s14" />
        </IconButton>
      ))}
    </div>
  )
}

const STYLES: readonly { name: StyleName; label: string; Icon: LucideIcon; isLine: boolean }[] = [
  { name: 'bold', label: 'Bold', Icon: Bold, isLine: false },
  { name: 'italic', label: 'Italic', Icon: Italic, isLine: false },
  { name: 'underline', label: 'Underline', Icon: Underline, isLine: true },
  { name: 'strikeThrough', label: 'Strikethrough', Icon: Strikethrough, isLine: true },
]

const LETTER_CASES = [
  { value: 'uppercase', label: 'Upper case', icon: <CaseUpper className="icon s14" /> },
  { value: 'none', label: 'As written', icon: <CaseSensitive className="icon s14" /> },
  { value: 'lowercase', label: 'Lower case', icon: <CaseLower className="icon s14" /> },
] as const
