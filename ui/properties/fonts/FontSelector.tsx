import { SelectListWithValue } from '../../controls/list/SelectList'
import { useAppSelector } from '../../store/hooks'
import { getBitmapFontIdValues, getTrueTypeFontIdValues } from '../../store/select/textValues'
import { BitmapFontSelector } from './BitmapFontSelector'
import { FIELD, TrueTypeFontSelector } from './TrueTypeFontSelector'
import { useFontChange } from './useFontChange'

type FontSelectorProps = {
  /** None for elements whose fonts are of both kinds. */
  type: 'ttf' | 'bitmap' | 'none'
  /** The font becomes one more style, in place of the font in use. */
  target?: 'style'
}

export function FontSelector({ type, target }: FontSelectorProps) {
  const { changeFont, changeFontLater } = useFontChange(target)
  const values = useAppSelector(type === 'bitmap' ? getBitmapFontIdValues : getTrueTypeFontIdValues)
  if (type === 'none') {
    return <SelectListWithValue label="Font" disabled style={FIELD} values={['']} options={[]} onChange={() => {}} />
  }
  const Selector = type === 'bitmap' ? BitmapFontSelector : TrueTypeFontSelector
  return <Selector values={values} target={target} onAddFont={changeFontLater} onChangeFont={changeFont} />
}
