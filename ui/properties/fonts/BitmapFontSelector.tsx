import { Trash2 } from 'lucide-react'
import { useRef, useState } from 'react'
import type { FontInfo } from '../../../share/types/propertyValues'
import { IconButton } from '../../controls/Button'
import { OptionText } from '../../controls/list/List'
import type { Option } from '../../controls/list/options'
import { SelectListWithValue } from '../../controls/list/SelectList'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { getBitmapFontIds } from '../../store/select/settings'
import { addBitmapFont, type NewBitmapFont } from '../../store/setting'
import { BitmapFontDialog } from '../bitmapFont/BitmapFontDialog'
import { FontStyleAdder } from './FontStyleAdder'
import { ADD_FONT_VALUE, getBitmapFontOptions } from './fontOptions'
import styles from './fonts.module.css'
import { FIELD, type FontListProps } from './TrueTypeFontSelector'

type BitmapFontSelectorProps = FontListProps & {
  /** The list offers to delete the fonts that nothing uses. One always stays. */
  deletable?: boolean
  onDeleteFont?: (font: FontInfo) => void
}

const toFont = (name: string): FontInfo => ({ type: 'bitmap', name, value: name })

/** The project's fonts that are made of pictures. */
export function BitmapFontSelector(props: BitmapFontSelectorProps) {
  const { values, style, deletable, onAddFont, onChangeFont, onDeleteFont, target } = props
  const dispatch = useAppDispatch()
  const options = useAppSelector(getBitmapFontOptions)
  const canDelete = useAppSelector(state => !!deletable && getBitmapFontIds(state).length > 1)
  const [isAdding, setIsAdding] = useState(false)

  /** The click goes on to the row, which closes the list, but is not chosen. */
  const isDeleting = useRef(false)

  const save = (isConfirmed: boolean, bitmapFont: NewBitmapFont) => {
    setIsAdding(false)
    if (isConfirmed) {
      const onComplete = (isStored: boolean, id: string) => isStored && onAddFont(toFont(id))
      dispatch(addBitmapFont({ bitmapFont, onComplete }))
    }
  }
  const choose = (value: string) => {
    if (isDeleting.current) {
      isDeleting.current = false
    } else if (value === ADD_FONT_VALUE) {
      setIsAdding(true)
    } else {
      onChangeFont(toFont(value))
    }
  }
  const drawOption = (option: Option<string>, isChecked: boolean, isCurrent: boolean) => (
    <>
      <OptionText label={option.label} isChecked={isChecked} isCurrent={isCurrent} style={{ maxWidth: 200 }} />
      {option.customValue === false && (
        <IconButton
          label="Delete"
          size="mini"
          className={styles.delete}
          onClick={() => {
            isDeleting.current = true
            onDeleteFont?.(toFont(option.value))
          }}
        >
          <Trash2 className="icon s14" />
        </IconButton>
      )}
    </>
  )
  const list = {
    label: 'Bitmap Font',
    values,
    options,
    customOptionElement: canDelete ? drawOption : undefined,
    onChange: choose,
  }
  return (
    <>
      {target === 'style' ? (
        <FontStyleAdder drawList={state => <SelectListWithValue {...list} {...state} />} />
      ) : (
        <SelectListWithValue {...list} style={style ?? FIELD} />
      )}
      {isAdding && <BitmapFontDialog onClose={save} />}
    </>
  )
}
