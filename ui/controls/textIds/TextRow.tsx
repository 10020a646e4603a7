import { Pencil } from 'lucide-react'
import { IconButton } from '../Button'
import checkStyles from '../CheckBox.module.css'
import { CutText } from '../CutText'
import { classes } from '../classes'
import styles from './LocalizationTextField.module.css'

type TextRowProps = {
  id: string
  textId: string
  /** In the default language. */
  text: string
  isBound: boolean
  isCurrent: boolean
  /** The pointer is over the row. */
  onReach: () => void
  onPick: () => void
  onEdit: () => void
}

/** The edit button picks the row as well. */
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
