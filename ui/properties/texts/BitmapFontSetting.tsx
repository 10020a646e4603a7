import { Settings } from 'lucide-react'
import { useState } from 'react'
import { IconButton } from '../../controls/Button'
import { openDialog } from '../../store/dialogs'
import { useAppStore } from '../../store/hooks'
import { getBitmapFontIdValues } from '../../store/select/textValues'
import { addBitmapFont, type NewBitmapFont } from '../../store/setting'
import { BitmapFontDialog } from '../bitmapFont/BitmapFontDialog'
import { bitmapSizeEdit } from '../edits/text'
import { useFontChange } from '../fonts/useFontChange'
import { CheckRow } from '../rows/CheckRow'
import styles from './texts.module.css'

/** The pictures of the font in use, and whether it brings its size along. */
export function BitmapFontSetting() {
  const { dispatch, getState } = useAppStore()
  const { changeFontLater } = useFontChange()
  const [edited, setEdited] = useState<string>()
  const open = () => {
    const [first, ...others] = getBitmapFontIdValues(getState())
    if (others.some(id => id !== first)) {
      dispatch(openDialog('WarningDialog', { msg: SEVERAL_FONTS_MSG }))
    } else {
      setEdited(first)
    }
  }
  const save = (isConfirmed: boolean, bitmapFont: NewBitmapFont) => {
    setEdited(undefined)
    if (isConfirmed) {
      // This is one undo step with the storing.
      const onComplete = (isStored: boolean, id: string) =>
        isStored && changeFontLater({ type: 'bitmap', name: id, value: id })
      dispatch(addBitmapFont({ bitmapFont, onComplete }))
    }
  }
  return (
    <>
      <div className={styles.line}>
        <span>Bitmap Font Setting</span>
        <IconButton label="Bitmap Font Setting" onClick={open}>
          <Settings className="icon" />
        </IconButton>
      </div>
      <CheckRow edit={bitmapSizeEdit} title="Apply Default Font Size" />
      {edited !== undefined && <BitmapFontDialog id={edited} onClose={save} />}
    </>
  )
}

const SEVERAL_FONTS_MSG = 'You can not open Bitmap Font Setting when multiple components are selected.'
