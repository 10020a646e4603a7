/*
 * Offers the trigger that starts an animation, its delay, its replay and what is seen around it.
 * The rows write through the shared playback edits, while the flags read from the store disable
 * the boxes that make no sense for the current choice.
 */
import type { PlayTrigger } from '../../../share/types/propertyValues'
import { useStateValue } from '../../store/hooks'
import { getTriggerAutoReplayStates, getTriggerPlayOptions } from '../../store/select/behaviorValues'
import * as playback from '../edits/playback'
import { CheckRow } from '../rows/CheckRow'
import { NumberRow } from '../rows/NumberRow'
import rows from '../rows/rows.module.css'
import { SelectRow } from '../rows/SelectRow'
import { Thumbnails } from './Thumbnails'

const PLAY_OPTIONS: readonly { label: string; value: PlayTrigger }[] = [
  { label: 'WatchFace on', value: 'visible' },
  { label: 'Tap', value: 'tap' },
  { label: 'Every Sec', value: 'perSecond' },
  { label: 'Every Min', value: 'perMinute' },
  { label: 'Every Hour', value: 'perHour' },
]
const DELAY = { title: 'Delay (0~10)', symbol: 'S', min: 0, max: 10, step: 0.1, decimalPoint: 3 }

/** The moment when animations play, and the pictures before and after. */
export function PlaySettings() {
  // A mixed selection is neither endless nor at once, but it does count as once: replays of true
  // and false give isEndless false and isOnce true. So "Repeat delay" is disabled as soon as one
  // element does not replay, and "Hide after finished" only when all of them do.
  const { isAtOnce, isEndless, isOnce } = useStateValue(state => {
    const replays = getTriggerAutoReplayStates(state)
    return {
      isAtOnce: getTriggerPlayOptions(state).every(play => play === 'visible'),
      isEndless: replays.every(Boolean),
      isOnce: replays.includes(false),
    }
  })
  return (
    <>
      <SelectRow edit={playback.playEdit} title="Play" options={PLAY_OPTIONS} />
      <div className={rows.two}>
        <NumberRow edit={playback.delayEdit} {...DELAY} />
      </div>
      <div className={rows.two}>
        <CheckRow edit={playback.autoReplayEdit} title="Auto replay" />
        <CheckRow edit={playback.repeatDelayEdit} title="Repeat delay" disabled={isOnce} />
      </div>
      <CheckRow edit={playback.resumeEdit} title="Resume Playback" />
      <CheckRow edit={playback.hideBeforePlayEdit} title="Hide before playing" disabled={isAtOnce} />
      <CheckRow edit={playback.hideAfterPlayEdit} title="Hide after finished" disabled={isEndless} />
      <Thumbnails />
    </>
  )
}
