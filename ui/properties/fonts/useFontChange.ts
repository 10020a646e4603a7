import type { FontInfo } from '../../../share/types/propertyValues'
import { isEqual } from '../../../share/util/objects'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getSelectedIds } from '../../store/select/selection'
import { getFontValues } from '../../store/select/textValues'
import { setFontProperty, setFontStyleProperty } from '../../store/watchface/texts'
import { useUndoable } from '../rows/useEdit'

/** Gives the selected elements a font, or one more font to choose from. */
export function useFontChange(target?: 'style') {
  const { getState } = useAppStore()
  const change = useUndoable()
  const selection = useAppSelector(getSelectedIds)
  const fonts = useAppSelector(getFontValues)
  const changeFont = (font: FontInfo) =>
    change(() => [
      target === 'style'
        ? setFontStyleProperty(font)
        : setFontProperty({ category: 'textAppearance', propName: 'font', propValue: font }),
    ])
  /** A font that has to be stored first is not for what has been selected since, nor in place of one chosen since. */
  const changeFontLater = (font: FontInfo) => {
    const isSameSelection = getSelectedIds(getState()).join() === selection.join()
    if (isSameSelection && (target === 'style' || isEqual(getFontValues(getState()), fonts))) {
      changeFont(font)
    }
  }
  return { changeFont, changeFontLater }
}
