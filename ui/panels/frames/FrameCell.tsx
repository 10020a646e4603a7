import { X } from 'lucide-react'
import { memo } from 'react'
import type { SequenceFrame } from '../../../share/types/propertyValues'
import { IconButton } from '../../controls/Button'
import { CutText } from '../../controls/CutText'
import { NumberField } from '../../controls/fields/NumberField'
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
  const store = useAppStore()
  return (
    <div role="option" aria-selected={isPicked} tabIndex={-1} draggable className={styles.frame}>
      <span className={styles.number}>{index + 1}</span>
      {!isOnly && (
        <IconButton
          label="Delete"
          size="mini"
          className={styles.corner}
          onClick={() => editSequence(store, id, frames => frames.toSpliced(index, 1))}
        >
          <X className="icon s12" />
        </IconButton>
      )}
      <img alt="" src={loadable(frame.path)} decoding="async" draggable={false} />
      <CutText text={frame.name} className={styles.name} />
      {/* biome-ignore lint/a11y/noStaticElementInteractions: it only keeps clicks from the grid */}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: the same */}
      <span className={styles.count} onClick={event => event.stopPropagation()}>
        Frame
        <NumberField
          key={id}
          label="Frame"
          values={[frame.frameCount ?? 1]}
          min={1}
          max={15}
          decimalPoint={0}
          onChange={count => setFrameCount(store, id, index, count)}
        />
      </span>
    </div>
  )
})
