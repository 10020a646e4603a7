/*
 * Heads the styles of one element with a title for their kind and a control that adds another. An
 * element whose type takes font styles gets a font selector, and others get a plus button that
 * runs addStyles.
 */
import { Plus } from 'lucide-react'
import { MAX_STYLE_COUNT } from '../../../share/constant/limits'
import { addStyles } from '../../command/elementStyles'
import { IconButton } from '../../controls/Button'
import { isFontStyleableElementType } from '../../model/elements/elementTypes'
import { useAppSelector, useAppStore, useElementValue } from '../../store/hooks'
import { getStyleResource } from '../../store/select/styles'
import { isBitmapFontEnabled } from '../../store/select/textValues'
import { FontSelector } from '../fonts/FontSelector'
import styles from './StyleView.module.css'

/** The kind of looks that the layer has, and the plus for one more, as long as there is room. */
export function AddStyleHeader({ id }: { id: string }) {
  const store = useAppStore()
  // This is asked of the state without the id, unlike the two values below.
  const isBitmap = useAppSelector(isBitmapFontEnabled)
  // The count must be below the limit, so the control disappears once the limit is reached.
  const { isFont, hasRoom } = useElementValue(id, element => ({
    isFont: isFontStyleableElementType(element.type),
    hasRoom: getStyleResource(element).length < MAX_STYLE_COUNT,
  }))
  const fontTitle = isBitmap ? 'BITMAP FONT' : 'TRUETYPE FONT'
  // The title follows either flag, but the control follows `isFont` alone: with only `isBitmap`
  // set, the bitmap title stands beside the plus button.
  return (
    <h3 className={styles.header}>
      {isFont || isBitmap ? fontTitle : 'STYLE'}
      {hasRoom &&
        (isFont ? (
          <FontSelector type={isBitmap ? 'bitmap' : 'ttf'} target="style" />
        ) : (
          <IconButton label="Add style" size="small" onClick={() => addStyles(store, id)}>
            <Plus className="icon" />
          </IconButton>
        ))}
    </h3>
  )
}
