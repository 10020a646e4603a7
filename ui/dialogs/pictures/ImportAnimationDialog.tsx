/*
 * Runs the import of an image sequence or of an animated picture, two dialogs that differ only in
 * their kind. Files are chosen as soon as the component mounts, before anything is drawn. If the
 * notice about the speed is still wanted, the chosen requests wait in state until the popup is
 * answered. Otherwise they are imported at once and the dialog closes without having been seen.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { type AnimationKind, chooseAnimation, importAnimation } from '../../command/sequences'
import { Contents } from '../../controls/dialog/Contents'
import { Popup } from '../../controls/dialog/Popup'
import type { ImportRequest } from '../../model/creation/importRequests'
import type { DialogProps } from '../../store/dialogs'
import { useAppStore } from '../../store/hooks'
import { addDoNotShowAgain } from '../../store/preferences'
import { getDoNotShowAgain } from '../../store/select/preferences'

export const ImportImageSequenceDialog = ({ onClose }: DialogProps<'ImportImageSequenceDialog'>) => (
  <ImportAnimationDialog kind="animation" onClose={onClose} />
)
export const ImportMultimediaDialog = ({ onClose }: DialogProps<'ImportMultimediaDialog'>) => (
  <ImportAnimationDialog kind="multimedia" onClose={onClose} />
)

const TEXTS = {
  animation: {
    title: 'Import Image Sequence',
    message: 'Selected files will be composed into single sequence layer.',
    subText: '* Image sequence will be set to 15fps',
  },
  multimedia: {
    title: 'Import Animated GIF/Webp',
    message: 'Animated image will be set to 15fps on an actual device.',
    subText: undefined,
  },
}

/** Has files chosen, and then tells how fast they will play, unless the designer knows. */
function ImportAnimationDialog({ kind, onClose }: { kind: AnimationKind; onClose: () => void }) {
  const store = useAppStore()
  // Undefined until files are chosen and the notice is due. Until then the component draws
  // nothing.
  const [requests, setRequests] = useState<ImportRequest[]>()
  const [isSilenced, setIsSilenced] = useState(false)
  // In development, React's strict mode runs the effect of a mount twice. The ref outlives that
  // and keeps the choice of files from starting a second time.
  const wasOpened = useRef(false)
  const choose = useEffectEvent(() => {
    const chosen = chooseAnimation(store, kind)
    // An empty choice takes the other branch too, so importAnimation has to cope with an empty
    // list.
    if (chosen.length > 0 && !getDoNotShowAgain(kind)(store.getState())) {
      setRequests(chosen)
    } else {
      importAnimation(store, kind, chosen)
      onClose()
    }
  })
  useEffect(() => {
    if (!wasOpened.current) {
      wasOpened.current = true
      choose()
    }
  }, [])
  const close = (isConfirmed: boolean) => {
    // A tick at "Do not show again" counts only with a confirmed import. Cancelling stores no
    // preference and drops the requests.
    if (isConfirmed && requests) {
      store.dispatch(addDoNotShowAgain({ key: kind, value: isSilenced }))
      importAnimation(store, kind, requests)
    }
    onClose()
  }
  const { title, ...texts } = TEXTS[kind]
  const doNotShowAgain = { value: isSilenced, onChange: setIsSilenced }
  return (
    requests && (
      <Popup title={title} content={<Contents {...texts} doNotShowAgain={doNotShowAgain} />} onClose={close} />
    )
  )
}
