import type { PlayTrigger } from '../../../share/types/propertyValues'

/** "ready" shows the first frame, "stopped" the one at which the run has ended. */
export type Playback = 'stopped' | 'ready' | 'playing' | 'paused'

export type Situation = {
  play: PlayTrigger
  /** The animation starts again after a pause, in place of going on. */
  rewind: boolean
  /** Simulated time passes. */
  isRunning: boolean
  isAlwaysOn: boolean
}

/** The state of an animation after the time has started or stopped, or the always-on mode has begun or ended. */
export function followSituation(state: Playback, { play, rewind, isRunning, isAlwaysOn }: Situation): Playback {
  if (!isRunning) {
    return 'ready'
  }
  if (isAlwaysOn) {
    return state === 'playing' ? 'paused' : state
  }
  if (play === 'visible' || (state === 'paused' && !rewind)) {
    return 'playing'
  }
  return state === 'playing' ? 'playing' : 'ready'
}

export type Position = { frame: number; loop: number; isWaiting: boolean }
export const START_POSITION: Position = { frame: 0, loop: 1, isWaiting: false }

/** The step after a frame. Between two runs the last frame may stay for a while. */
export function getNextPosition(
  { frame, loop, isWaiting }: Position,
  { frameCount, loopCount, hasPause }: { frameCount: number; loopCount: number; hasPause: boolean },
): Position & { hasEnded: boolean } {
  if (isWaiting) {
    return { frame: 0, loop, isWaiting: false, hasEnded: false }
  }
  if (frame < frameCount - 1) {
    return { frame: frame + 1, loop, isWaiting, hasEnded: false }
  }
  const hasEnded = loop >= loopCount
  return { frame: hasPause ? frame : 0, loop: hasEnded ? 1 : loop + 1, isWaiting: hasPause, hasEnded }
}
