import { getStepPeriod, type PlaySpeed, takePlayStep } from '../../data/time/playStep'
import { SECONDS_END_OF_DAY } from '../../data/time/timeOfDay'
import { updateSecondInDayInfo, updateTickInfo } from '../../store/dataSource'
import { togglePlayState } from '../../store/editor/editor'
import type { AppStore } from '../../store/rootReducer'
import { isTimeLinePlaying } from '../../store/select/editor'
import { isAodMode } from '../../store/select/face'
import { getDataSources, getSecondsInDay, isPlayEnd } from '../../store/select/watchData'

/** Plays or pauses the day. At its end, the same day begins again. */
export function togglePlay({ dispatch, getState }: AppStore): void {
  if (isPlayEnd(getState())) {
    dispatch(updateSecondInDayInfo({ SEC_IN_DAY: 0 }))
  }
  dispatch(togglePlayState({ mode: isAodMode(getState()) ? 'playOnAOD' : 'play' }))
}

/**
 * Moves the simulated time on, step by step, until the function that comes back ends it. A time that is set meanwhile
 * is the one from which it goes on.
 */
export function playTime({ dispatch, getState, subscribe }: AppStore, speed: PlaySpeed, isAlwaysOn: boolean) {
  let timer: ReturnType<typeof setTimeout>
  const getTime = () => `${getSecondsInDay(getState())}.${getDataSources(getState()).MSEC}`
  let last = getTime()
  const step = () => {
    const next = takePlayStep(getDataSources(getState()), speed, isAlwaysOn)
    if (next.SEC_IN_DAY === SECONDS_END_OF_DAY && isTimeLinePlaying(getState())) {
      dispatch(togglePlayState())
    }
    dispatch(updateTickInfo(next))
  }
  const plan = () => {
    clearTimeout(timer)
    // The period begins when the last step has been drawn.
    timer = setTimeout(() => {
      timer = setTimeout(step, getStepPeriod(speed, isAlwaysOn))
    })
  }
  const end = subscribe(() => {
    if (getTime() !== last) {
      last = getTime()
      plan()
    }
  })
  plan()
  return () => {
    clearTimeout(timer)
    end()
  }
}
