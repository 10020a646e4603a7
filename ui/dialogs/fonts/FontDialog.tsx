import { Popup } from '../../controls/dialog/Popup'
import { FontSelector } from '../../properties/fonts/FontSelector'
import type { DialogProps } from '../../store/dialogs'
import { useAppSelector } from '../../store/hooks'
import { isBitmapFontEnabled } from '../../store/select/textValues'

/** Gives the selected texts one more font to choose from. */
export function FontDialog({ onClose }: DialogProps<'FontDialog'>) {
  const isBitmap = useAppSelector(isBitmapFontEnabled)
  return (
    <Popup
      title={isBitmap ? 'Add Bitmap Font Style' : 'Add Truetype Font Style'}
      content={<FontSelector type={isBitmap ? 'bitmap' : 'ttf'} target="style" />}
      onClose={onClose}
    />
  )
}
