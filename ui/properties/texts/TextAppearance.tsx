import { useContext, useId } from 'react'
import type { FontType } from '../../../share/types/propertyValues'
import { ButtonTextSmall } from '../../controls/Button'
import { Radio } from '../../controls/Radio'
import { useAppSelector, useStateValue } from '../../store/hooks'
import { isClipperOfMaskSelected } from '../../store/select/masks'
import { isStyleableSelected } from '../../store/select/styles'
import {
  containCurvedText,
  getMaxTextSize,
  isBitmapFontEnabled,
  isMultiTypeFontEnabled,
  isTrueTypeFontEnabled,
} from '../../store/select/textValues'
import { setFontProperty } from '../../store/watchface/texts'
import { textSizeEdit } from '../edits/text'
import { FontSelector } from '../fonts/FontSelector'
import { NumberRow } from '../rows/NumberRow'
import rows from '../rows/rows.module.css'
import { useUndoable } from '../rows/useEdit'
import { TabContext } from '../tabContext'
import { BitmapFontSetting } from './BitmapFontSetting'
import { Effect } from './Effect'
import { TextStyleView } from './TextStyleView'
import styles from './texts.module.css'

export function TextAppearance() {
  const { isBitmap, isMixed } = useStateValue(state => ({
    isBitmap: isBitmapFontEnabled(state),
    isMixed: isMultiTypeFontEnabled(state),
  }))
  return (
    <>
      <div className={styles.font}>
        <FontSelector type={isMixed ? 'none' : isBitmap ? 'bitmap' : 'ttf'} />
        <NumberRow edit={textSizeEdit} label="Font size" min={1} max={getMaxTextSize} />
      </div>
      <FontTypeSelector />
      <TextStyleView />
      {!isBitmap && <Effect />}
      {isBitmap && <BitmapFontSetting />}
      <StyleTabButton />
    </>
  )
}

/** Each kind of font comes back as it was used last. */
function FontTypeSelector() {
  const name = useId()
  const change = useUndoable()
  const { chosen, isCurved } = useStateValue(state => ({
    chosen: isBitmapFontEnabled(state) ? 'bitmap' : isTrueTypeFontEnabled(state) ? 'system' : undefined,
    isCurved: containCurvedText(state),
  }))
  const choose = (type: FontType) =>
    change(() => [
      setFontProperty({ category: 'textAppearance', propName: 'font', propValue: { type, name: '', value: '' } }),
    ])
  const radio = { name, chosen: chosen as FontType | undefined, onChange: choose }
  return (
    <div className={rows.two}>
      <Radio {...radio} value="system" title="Truetype Font" />
      <Radio {...radio} value="bitmap" title="Bitmap Font" disabled={isCurved} />
    </div>
  )
}

function StyleTabButton() {
  const { setTabIndex } = useContext(TabContext)
  const isShown = useAppSelector(state => isStyleableSelected(state) && !isClipperOfMaskSelected(state))
  return (
    isShown && <ButtonTextSmall onClick={() => setTabIndex('StyleView')}>Customize font as a style</ButtonTextSmall>
  )
}
