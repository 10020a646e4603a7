import type { Dispatch } from '@reduxjs/toolkit'
import { Film, ImagePlus, Pause, Play } from 'lucide-react'
import { useEffect, useRef } from 'react'
import { importFrames } from '../../command/sequences'
import { ButtonTextSmall, IconButton, PlainButton } from '../../controls/Button'
import { NumberField } from '../../controls/fields/NumberField'
import { ResizeStrip } from '../../controls/ResizeStrip'
import { Shortcut } from '../../controls/Shortcut'
import { usePressStep } from '../../controls/usePressStep'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import { changeMultimediaPanelWidth, setAlignInWindow } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector, useAppStore, useElementValue } from '../../store/hooks'
import { setMultimediaViewVisibility } from '../../store/persistence'
import { getMultimediaPanelWidth } from '../../store/select/editor'
import { getSelectedSequences } from '../../store/select/selection'
import { alphabetShortcutInfos, HandToolShortcut } from '../../store/shortcutRecords'
import { setProperty } from '../../store/watchface/properties'
import { useRoom } from '../useRoom'
import { FrameGrid } from './FrameGrid'
import styles from './FramePanel.module.css'

const MIN_WIDTH = 200
const MAX_WIDTH = 530
const NAME_KEYS = [...alphabetShortcutInfos, HandToolShortcut]

/** The frames of the selected image sequence. Without one it closes; with several it shows its title alone. */
export function FramePanel() {
  const dispatch = useAppDispatch()
  const panel = useRef<HTMLElement>(null)
  const width = useAppSelector(getMultimediaPanelWidth)
  const sequences = useAppSelector(getSelectedSequences)
  const [id, ...others] = sequences
  const isEmpty = id === undefined
  useEffect(() => (isEmpty ? whenReleased(() => close(dispatch)) : undefined), [isEmpty, dispatch])
  const change = (size: number) => dispatch(changeMultimediaPanelWidth({ size: Math.max(size, MIN_WIDTH) }))
  const getRoom = useRoom(width, change)
  const resize = (size: number) => {
    if (size >= MIN_WIDTH && size <= Math.min(MAX_WIDTH, getRoom())) {
      change(size)
    }
  }
  return (
    <aside ref={panel} aria-label="Image Sequence" className={styles.panel} style={{ width }} {...usePressStep()}>
      {/* A double click renames any other layer, so a name may be typed now. It neither adds layers nor takes the hand. */}
      <Shortcut shortcuts={NAME_KEYS} callback={() => {}} />
      <PlainButton className={styles.title} onClick={() => close(dispatch)}>
        <Film className="icon s14" />
        Image Sequence
      </PlainButton>
      {!isEmpty && others.length === 0 && (
        <>
          <FrameGrid id={id} width={width} />
          <ImportButton id={id} />
          <Playback key={id} id={id} width={width} />
          <ResizeStrip
            onDrag={x => resize(Math.round(x - (panel.current?.getBoundingClientRect().left ?? 0)))}
            onDoubleClick={() => change(Math.min(MAX_WIDTH, getRoom()))}
          />
        </>
      )}
    </aside>
  )
}

/** The canvas has another size without the panel, and what is just being dragged there would slip from the pointer. */
function whenReleased(run: () => void): () => void {
  const release = new AbortController()
  const finish = () => {
    release.abort()
    run()
  }
  if (document.querySelector('main:active')) {
    addEventListener('pointerup', finish, { signal: release.signal })
    addEventListener('pointercancel', finish, { signal: release.signal })
  } else {
    finish()
  }
  return () => release.abort()
}

function close(dispatch: Dispatch): void {
  dispatch(setMultimediaViewVisibility(false))
  dispatch(setAlignInWindow(true))
}

function ImportButton({ id }: { id: string }) {
  const store = useAppStore()
  return (
    <div className={styles.import}>
      <ButtonTextSmall onClick={() => importFrames(store, id)}>
        <ImagePlus className="icon s14" />
        Import Image
      </ButtonTextSmall>
    </div>
  )
}

/** Pixels from which on the field for the loops has its full width. */
const ROOMY_WIDTH = 264

function Playback({ id, width }: { id: string; width: number }) {
  const dispatch = useAppDispatch()
  const { isPlay, loopCount } = useElementValue(id, ({ categories }) => ({
    isPlay: categories.animation?.properties.isPlay.value ?? false,
    loopCount: categories.animation?.properties.loopCount.value ?? 1,
  }))
  const Icon = isPlay ? Pause : Play
  return (
    <footer className={styles.foot}>
      <IconButton
        label={isPlay ? 'Pause' : 'Play'}
        onClick={() => {
          const change = { id, category: 'animation', propName: 'isPlay', propValue: !isPlay } as const
          dispatchUndoable(dispatch, setProperty(change))
        }}
      >
        <Icon className="icon s14 full" />
      </IconButton>
      <span className="soft">Loop:</span>
      <NumberField
        label="Loop"
        values={[loopCount]}
        min={1}
        max={15}
        decimalPoint={0}
        style={{ width: width >= ROOMY_WIDTH ? 60 : 40 + ((width - MIN_WIDTH) * 20) / 330 }}
        onChange={propValue =>
          dispatchUndoable(dispatch, setProperty({ id, category: 'animation', propName: 'loopCount', propValue }))
        }
      />
      <span className="soft">{loopCount === 1 ? 'time' : 'times'}</span>
    </footer>
  )
}
