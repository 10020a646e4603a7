/*
 * Leads from a stored request for a preview image to the choice of that image. The state in the
 * store moves from open to inProgress when the explanation is confirmed, or to close when it is
 * not. An explanation that was silenced earlier is skipped, and open then counts like inProgress.
 * The index is carried through each change, so that importPreview still knows what the preview is
 * for.
 */
import { useEffect, useState } from 'react'
import { importPreview } from '../../command/sequences'
import { Contents } from '../../controls/dialog/Contents'
import { Popup } from '../../controls/dialog/Popup'
import { setImportMultimediaThumbnailDialogWrapperState } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector, useAppStore } from '../../store/hooks'
import { addDoNotShowAgain } from '../../store/preferences'
import { getImportMultimediaThumbnailDialogWrapperState } from '../../store/select/editor'
import { getDoNotShowAgain } from '../../store/select/preferences'

/**
 * The preference is read and written under this one key.
 */
const SILENCER = 'multimediaThumbnail'

/** Explains the preview of an animation, unless the designer knows, and has one chosen. */
export function ImportMultimediaThumbnailDialogWrapper() {
  const store = useAppStore()
  const { state, index } = useAppSelector(getImportMultimediaThumbnailDialogWrapperState)
  const isKnown = useAppSelector(getDoNotShowAgain(SILENCER))
  // Confirming with the tick set changes both the state and isKnown. As this value is true for
  // either, the effect does not start a second import.
  const isChosenNow = state === 'inProgress' || (state === 'open' && isKnown)
  useEffect(() => {
    if (isChosenNow) {
      // The state is closed before the import begins. That turns isChosenNow false for the next
      // drawing, and a later request can turn it true again and run the effect anew.
      store.dispatch(setImportMultimediaThumbnailDialogWrapperState({ state: 'close', index }))
      importPreview(store, index)
    }
  }, [store, isChosenNow, index])
  return (
    state === 'open' &&
    !isKnown && (
      <Explanation
        onClose={isConfirmed => {
          const next = isConfirmed ? 'inProgress' : 'close'
          store.dispatch(setImportMultimediaThumbnailDialogWrapperState({ state: next, index }))
        }}
      />
    )
  )
}

function Explanation({ onClose }: { onClose: (isConfirmed: boolean) => void }) {
  const dispatch = useAppDispatch()
  const [isSilenced, setIsSilenced] = useState(false)
  // The tick is stored only on confirmation, so someone who cancels sees the explanation again
  // next time.
  const close = (isConfirmed: boolean) => {
    onClose(isConfirmed)
    if (isConfirmed) {
      dispatch(addDoNotShowAgain({ key: SILENCER, value: isSilenced }))
    }
  }
  return (
    <Popup
      title="Import a preview image"
      cancelable
      content={
        <Contents
          message={MESSAGE}
          subText="* If not adding any, the first frame will be the thumbnail."
          doNotShowAgain={{ value: isSilenced, onChange: setIsSilenced }}
        />
      }
      onClose={close}
    />
  )
}

/**
 * Standing below its user is fine, because the constant is read only when the component draws,
 * after the module has loaded.
 */
const MESSAGE =
  'You can add a specific image as a preview of your Image sequence or Animated gif/webp file.\n Do you want to continue?'
