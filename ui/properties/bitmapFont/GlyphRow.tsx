/*
 * Draws one text of a bitmap font with its picture, which can be chosen or taken away here. The
 * row keeps no glyph of its own: it looks it up in the draft and answers through `change`. The
 * height beside the picture is known only once the image has loaded.
 */
import { Plus } from 'lucide-react'
import { useState } from 'react'
import { getOwn } from '../../../share/util/objects'
import { ButtonTextSmall, PlainButton } from '../../controls/Button'
import { CutText } from '../../controls/CutText'
import { openFileSelector } from '../../desktop/fileSelector'
import styles from './bitmapFont.module.css'
import { addGlyph, calculateImageHeight, type FontDraft, getPictureAddress, isPicture, removeGlyph } from './fontDraft'

export type GlyphEditing = {
  font: FontDraft
  /**
   * Takes a function instead of a finished font, so that a row which had to wait for a file builds
   * on the latest draft and not on the one it was drawn with.
   */
  change: (next: (font: FontDraft) => FontDraft) => void
  /** Called when the chosen file is no picture. */
  onError: () => void
}

type GlyphRowProps = GlyphEditing & {
  glyphKey: string
  /** The text is one of the designer's own. */
  isCustom?: boolean
}

/** A text, and the picture that stands for it. */
export function GlyphRow({ glyphKey, isCustom, font, change, onError }: GlyphRowProps) {
  const glyph = getOwn(font.glyph, glyphKey)
  const address = glyph && getPictureAddress(glyph)
  const choose = async () => {
    const { files, state } = openFileSelector('image', false, 'image')
    const [file] = files
    // A picture is stored by its path. A file that turns out to be none, or a choice refused for
    // its type, is reported. Leaving the selector without a file changes nothing.
    if (file && (await isPicture(file))) {
      change(latest => addGlyph(latest, glyphKey, file.path))
    } else if (file || state === 'invalidType') {
      onError()
    }
  }
  return (
    <li className={styles.row}>
      <CutText text={glyphKey} />
      <Picture label={`Picture of ${glyphKey}`} address={address} onClick={choose} />
      <ButtonTextSmall
        className={styles.remove}
        disabled={!glyph}
        onClick={() => change(latest => removeGlyph(latest, glyphKey))}
      >
        {isCustom ? 'Delete' : 'Reset'}
      </ButtonTextSmall>
    </li>
  )
}

type PictureProps = { label: string; address: string | undefined; onClick: () => void }

function Picture({ label, address, onClick }: PictureProps) {
  // The height is kept together with the address it was measured for. After a change of picture
  // the two differ until the new image has loaded, and "0px" shows instead of the old height.
  const [shown, setShown] = useState({ address, height: 0 })
  return (
    <>
      <PlainButton aria-label={label} className={styles.glyph} onClick={onClick}>
        {address ? (
          <img
            key={address}
            alt=""
            src={address}
            decoding="async"
            onLoad={({ currentTarget }) => setShown({ address, height: calculateImageHeight(currentTarget) })}
          />
        ) : (
          <Plus className="icon" />
        )}
      </PlainButton>
      <span className={styles.height}>{address && `${shown.address === address ? shown.height : 0}px`}</span>
    </>
  )
}
