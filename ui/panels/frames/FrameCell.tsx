import { X } from 'lucide-react'
import { memo, useDeferredValue } from 'react'
import type { SequenceFrame } from '../../../share/types/propertyValues'
import { IconButton } from '../../controls/Button'
import { CutText } from '../../controls/CutText'
import { NumberField } from '../../controls/fields/NumberField'
import { giveUpFocusSoon } from '../../controls/giveUpFocus'
import { loadable } from '../../desktop/files'
import { useAppStore } from '../../store/hooks'
import styles from './FrameGrid.module.css'
import { editSequence, setFrameCount } from './frameEdits'

type FrameCellProps = {
  /** The sequence. */
  id: string
  index: number
  frame: SequenceFrame
  isPicked: boolean
  isOnly: boolean
}

export const FrameCell = memo(function FrameCell({ id, index, frame, isPicked, isOnly }: FrameCellProps) {
  // Pictures first: what a frame is worked on with comes as soon as the list stands still.
  const hasControls = useDeferredValue(true, false)
  return (
    <div
      role="option"
      aria-selected={isPicked}
      tabIndex={-1}
      draggable={!isOnly}
      className={styles.frame}
      onFocus={({ target, currentTarget }) => target === currentTarget && giveUpFocusSoon(currentTarget)}
    >
      <span className={styles.number}>{index + 1}</span>
      {hasControls && !isOnly && <DeleteButton id={id} index={index} />}
      <img alt="" src={loadable(frame.path)} decoding="async" draggable={false} />
      {hasControls ? (
        <CutText text={frame.name} className={styles.name} />
      ) : (
        <span className={styles.name}>{frame.name}</span>
      )}
      {hasControls && <FrameCount key={id} id={id} index={index} count={frame.frameCount ?? 1} />}
    </div>
  )
})

function DeleteButton({ id, index }: { id: string; index: number }) {
  const store = useAppStore()
  return (
    <IconButton
      label="Delete"
      size="mini"
      className={styles.corner}
      onClick={() => editSequence(store, id, frames => frames.toSpliced(index, 1))}
    >
      <X className="icon s12" />
    </IconButton>
  )
}

/** How many frames of playback the image lasts. */
function FrameCount({ id, index, count }: { id: string; index: number; count: number }) {
  const store = useAppStore()
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only keeps clicks from the grid
    // biome-ignore lint/a11y/useKeyWithClickEvents: the same
    <span className={styles.count} onClick={event => event.stopPropagation()}>
      Frame
      <NumberField
        label="Frame"
        values={[count]}
        min={1}
        max={15}
        decimalPoint={0}
        onChange={next => setFrameCount(store, id, index, next)}
      />
    </span>
  )
}
