import { ChevronRight, X } from 'lucide-react'
import { type CSSProperties, useState } from 'react'
import { ButtonTextId, IconButton } from '../Button'
import { CutText } from '../CutText'
import { classes } from '../classes'
import { Dropdown } from './Dropdown'
import styles from './LocalizationTextField.module.css'

type LocalizationTextFieldProps = {
  textId: string
  /** For one that stands in a row, whether that is picked. */
  isSelected?: boolean
  disabled?: boolean
  /** Offers to delete the Text ID, which gives the reset value. */
  deletable?: boolean
  /** The same within the list. */
  resettable?: boolean
  resetValue?: string
  manageTextIDDisabled?: boolean
  /** Where the list opens. */
  side?: 'left' | 'right'
  style?: CSSProperties
  onChange?: (textId: string) => void
  /** The list has closed. */
  onClose?: () => void
  /** With it there is a button for a panel of the owner. */
  onOpenPanel?: () => void
}

/** Binds something to one of the designer's texts, which has translations. It shows the Text ID, not the text. */
export function LocalizationTextField(props: LocalizationTextFieldProps) {
  const { textId, isSelected, disabled, deletable, resettable, resetValue, manageTextIDDisabled, side } = props
  const { style, onChange, onClose, onOpenPanel } = props
  const [isOpen, setIsOpen] = useState(false)
  const [field, setField] = useState<HTMLElement | null>(null)
  const reset = () => resetValue !== undefined && onChange?.(resetValue)
  const look = isSelected === undefined && classes(styles.filled, disabled && styles.off)
  return (
    <div
      ref={setField}
      className={classes(styles.field, look, (isSelected || isOpen) && styles.showsButtons)}
      style={style}
    >
      <CutText text={textId} />
      {!disabled && (
        <ButtonTextId selected={isSelected} activated={isOpen} onClick={() => setIsOpen(true)}>
          Text ID
        </ButtonTextId>
      )}
      {!disabled && deletable && textId !== resetValue && (
        <IconButton label="Delete" size="mini" onClick={reset}>
          <X className="icon s12" />
        </IconButton>
      )}
      {onOpenPanel && (
        <IconButton label="Options" size="mini" onClick={onOpenPanel}>
          <ChevronRight className="icon s12" />
        </IconButton>
      )}
      {isOpen && (
        <Dropdown
          anchor={field}
          side={side}
          textId={textId}
          manageTextIDDisabled={manageTextIDDisabled}
          onReset={resettable ? reset : undefined}
          onPick={id => onChange?.(id)}
          onClose={() => {
            setIsOpen(false)
            onClose?.()
          }}
        />
      )}
    </div>
  )
}
