/*
 * Decides when an element's animation plays and hands the view a state, a run number and
 * callbacks. The timeline, the always-on mode and the trigger set the state through
 * `followSituation`, while a fired trigger or a tap goes through `start`. The surface's
 * `playbacks` map links the surfaces: those that aren't still note their state and frame there,
 * and still ones read them.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { hasAction } from '../../model/elements/derivedAccessors'
import { getActionType } from '../../model/elements/elementAccessors'
import { useElementValue, useSteadyValue } from '../../store/hooks'
import { isTimeLinePlaying } from '../../store/select/editor'
import { getTriggerDatasource, isOnTimeWithinTolerance } from '../../store/select/watchData'
import { useMoment } from '../moment'
import { useSurface } from '../surface'
import { followSituation, type Playback } from '../values/playback'

/** Tells when an animation plays. On the canvas it never does by itself. */
export function usePlayback(id: string) {
  const { moment, isStored, isStill, isAlwaysOn, playbacks } = useSurface()
  const isRunning = useSteadyValue(isTimeLinePlaying) && !isStored && !isStill
  const { play, rewind, changesByTap } = useElementValue(id, element => ({
    play: element.categories.trigger?.properties.play.value ?? 'visible',
    rewind: element.categories.trigger?.properties.rewind.value ?? true,
    changesByTap: hasAction(element) && getActionType(element) === 'changeMultimedia',
  }))
  const isTimed = !isStored && play !== 'visible' && play !== 'tap'
  const count = useMoment(moment, now => getTriggerDatasource(play, now), isTimed)
  const isOnTime = useMoment(moment, now => isOnTimeWithinTolerance(play, now), false)
  const [{ state, run }, setPlayback] = useState({ state: 'stopped' as Playback, run: 0, play })

  useEffect(() => {
    setPlayback(before => {
      // Another trigger ends the run of the one before.
      const state = before.play === play ? before.state : 'ready'
      const next = followSituation(state, { play, rewind, isRunning, isAlwaysOn })
      // A resumed animation with rewind on gets a new run number, say 0 to 1, on which `useFrames`
      // begins at frame 0; without rewind it goes on where it stood.
      const isRestart = state === 'paused' && next === 'playing' && rewind
      return { state: next, run: isRestart ? before.run + 1 : before.run, play }
    })
  }, [play, rewind, isRunning, isAlwaysOn])

  const start = useEffectEvent(() => {
    if (isRunning && !isAlwaysOn) {
      setPlayback(before => ({ ...before, state: 'playing' }))
    }
  })
  // A preview that opens on the full minute or hour doesn't wait for the next one.
  const seen = useRef({ play, count: isOnTime ? count - 1 : count })
  // On time with a count of 5 the reference holds 4, so the first pass here fires. A changed
  // trigger only stores its count, as the counts of two triggers can't be compared.
  useEffect(() => {
    const hasFired = seen.current.play === play && seen.current.count !== count
    seen.current = { play, count }
    if (hasFired) {
      start()
    }
  }, [play, count])

  const shown = isStill ? playbacks?.get(id) : undefined
  // The default keeps the frame already noted when only the state changes.
  const note = (frame = playbacks?.get(id)?.frame ?? 0) => void (isStill || playbacks?.set(id, { state, frame }))
  const noteState = useEffectEvent(() => note())
  // biome-ignore lint/correctness/useExhaustiveDependencies: each state is noted, also one without frames
  useEffect(() => noteState(), [state])

  return {
    state: shown?.state ?? state,
    stillFrame: shown?.frame,
    run,
    isRunning: isRunning || shown !== undefined,
    onClick: play === 'tap' || changesByTap ? () => start() : undefined,
    // The run number stays, since a new one would send a last frame that is to stay back to frame
    // 0.
    onEnd: () => setPlayback(before => ({ ...before, state: 'stopped' })),
    onFrame: note,
  }
}
