import type { FontInfo } from '../../../share/types/propertyValues'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getSelectedIds } from '../../store/select/selection'
import { setFontProperty, setFontStyleProperty } from '../../store/watchface/texts'
import { useUndoable } from '../rows/useEdit'

/** Gives the selected elements a font, or one more font to choose from. */
export function useFontChange(target?: 'style') {
  const { getState } = useAppStore()
  const change = useUndoable()
  const selection = useAppSelector(getSelectedIds)
  const changeFont = (font: FontInfo) =>
    change(() => [
      target === 'style'
        ? setFontStyleProperty(font)
        : setFontProperty({ category: 'textAppearance', propName: 'font', propValue: font }),
    ])
  /** For a font that has to be stored first: it is not for what has been selected since. */
  const changeFontLater = (font: FontInfo) => {
    if (getSelectedIds(getState()).join() === selection.join()) {
      changeFont(font)
    }
  }
  return { changeFont, changeFontLater }
}
