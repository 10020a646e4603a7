import { Pencil } from 'lucide-react'
import { IconButton } from '../Button'
import checkStyles from '../CheckBox.module.css'
import { CutText } from '../CutText'
import { classes } from '../classes'
import styles from './LocalizationTextField.module.css'

type TextRowProps = {
  id: string
  textId: string
  /** The text in the default language. */
  text: string
  isBound: boolean
  isCurrent: boolean
  /** Called when the pointer comes over the row. */
  onReach: () => void
  onPick: () => void
  onEdit: () => void
}

/** One of the designer's texts. Its edit button picks it as well. */
export function TextRow(props: TextRowProps) {
  const { id, textId, text, isBound, isCurrent, onReach, onPick, onEdit } = props
  const cell = (content: string) => (isCurrent ? <CutText text={content} /> : <span dir="auto">{content}</span>)
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the keys come to the list
    <div
      id={id}
      role="option"
      tabIndex={-1}
      aria-selected={isBound}
      className={classes(styles.text, isCurrent && styles.current, isCurrent && 'on-color')}
      onPointerMove={onReach}
      onClick={onPick}
    >
      <input
        type="radio"
        tabIndex={-1}
        aria-hidden="true"
        className={classes(checkStyles.box, checkStyles.radio)}
        checked={isBound}
        readOnly
      />
      {cell(textId)}
      {cell(text)}
      {isCurrent && (
        <IconButton label="Edit" size="mini" onClick={onEdit}>
          <Pencil className="icon s12" />
        </IconButton>
      )}
    </div>
  )
}
