/*
 * Lists the hands of the selected clock, each with a button to browse for a picture. The choices
 * gather in local state and change nothing in the project until the popup is confirmed. Then they
 * go to one command in a single call, which swaps the pictures or adds them as styles, depending
 * on the type in the options. Any other answer drops them.
 */
import { useState } from 'react'
import { MAX_STYLE_COUNT } from '../../../share/constant/limits'
import type { Element } from '../../../share/types/element'
import { getFileName } from '../../../share/util/fileTypes'
import { FILE_SCHEME } from '../../../share/util/text'
import { type HandSwap, swapHands, swapHandsInAnalogClock } from '../../command/chooseMedia'
import { addHandStyles } from '../../command/elementStyles'
import { ButtonTextSmall } from '../../controls/Button'
import { CutText } from '../../controls/CutText'
import { Popup } from '../../controls/dialog/Popup'
import { PictureTooltip } from '../../controls/PictureTooltip'
import { MediaPicture } from '../../face/MediaPicture'
import { getImageValue } from '../../model/elements/elementAccessors'
import { splitExtension } from '../../model/identifiers'
import type { DialogProps } from '../../store/dialogs'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getSelectedElements } from '../../store/select/selection'
import { getStyleResource } from '../../store/select/styles'
import styles from './FileRows.module.css'

/** Adds or replaces a picture for each hand of the selected clock that the designer wants it for. */
export function AnalogClockAddImageDialog({ options, onClose }: DialogProps<'AnalogClockAddImageDialog'>) {
  const store = useAppStore()
  const clock = useAppSelector(state => getSelectedElements(state)[0])
  // With nothing selected, or something other than an analog clock, the list is empty and the
  // popup has no rows.
  const hands = (clock?.type === 'analogClock' && clock.child) || []
  const [chosen, setChosen] = useState<readonly HandSwap[]>([])
  const close = (isConfirmed: boolean) => {
    if (isConfirmed) {
      // Both commands take the same store and list of choices, so only the type decides between
      // them.
      const use = options.type === 'imageSwap' ? swapHands : addHandStyles
      use(store, chosen)
    }
    onClose()
  }
  // A picture chosen in this dialog goes before all else. Without one, a swap shows what the hand
  // has now, while a new style shows an empty box, as there is nothing to replace.
  const getPicture = (hand: Element): string | undefined => {
    const file = chosen.find(({ id }) => id === hand.id)?.file
    return file ? FILE_SCHEME + file.path : options.type === 'imageSwap' ? getImageValue(hand) : undefined
  }
  // The rows run against the order of the clock's children. toReversed makes a copy, which matters
  // because the list belongs to the store's state. A hand that already has MAX_STYLE_COUNT styles
  // can not be browsed for; a choice still waiting here is not counted.
  const content = (
    <ul>
      {hands.toReversed().map(hand => (
        <li key={hand.id} className={styles.row}>
          <Thumbnail address={getPicture(hand)} />
          <CutText text={hand.name} className={styles.name} />
          <ButtonTextSmall
            aria-label={`Browse ${hand.name}`}
            disabled={getStyleResource(hand).length >= MAX_STYLE_COUNT}
            onClick={() => setChosen(swapHandsInAnalogClock(store, hand.id, chosen))}
          >
            Browse
          </ButtonTextSmall>
        </li>
      ))}
    </ul>
  )
  return <Popup title={options.title} size="medium" cancelable content={content} onClose={close} />
}

function Thumbnail({ address }: { address: string | undefined }) {
  return address ? (
    <PictureTooltip picture={<MediaPicture address={address} />} name={splitExtension(getFileName(address)).base}>
      <span className={styles.thumb}>
        <MediaPicture address={address} name="" isCropped />
      </span>
    </PictureTooltip>
  ) : (
    <span className={styles.thumb} />
  )
}
