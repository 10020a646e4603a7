import { useState } from 'react'
import { clamp } from '../../../share/util/math'
import { IconButton } from '../../controls/Button'
import { CoarseScale, FineScale } from '../../controls/icons/scales'
import { Slider } from '../../controls/Slider'
import { changeTimeScale } from '../../store/editor/editor'
import type { TimeScale } from '../../store/editor/state'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { getCurrentTimeScale } from '../../store/select/editor'
import { TimeText } from '../TimeText'
import styles from './Timeline.module.css'

/** The time of the face, and whether the cells are seconds, minutes or hours. */
export function TimeFooter() {
  const dispatch = useAppDispatch()
  const scale = useAppSelector(getCurrentTimeScale)
  const [pulled, setPulled] = useState<number>()
  const change = (next: number) => dispatch(changeTimeScale(clamp(next, 0, 2) as TimeScale))
  // The rows follow once the slider is let go.
  const settle = () => {
    if (pulled !== undefined) {
      change(pulled)
      setPulled(undefined)
    }
  }
  return (
    <>
      <TimeText />
      <span className="spacer" />
      <IconButton label="Finer Scale" size="mini" onClick={() => change(scale - 1)}>
        <FineScale className="icon s12" />
      </IconButton>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: it only hears how the slider is worked */}
      <span className={styles.scaler} onPointerUp={settle} onKeyUp={settle}>
        <Slider label="Time Scale" values={[pulled ?? scale]} max={2} onChange={setPulled} />
      </span>
      <IconButton label="Coarser Scale" size="small" onClick={() => change(scale + 1)}>
        <CoarseScale className="icon s14" />
      </IconButton>
    </>
  )
}
