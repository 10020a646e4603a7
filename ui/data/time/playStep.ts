import { SECONDS_END_OF_DAY } from './timeOfDay'

export type PlaySpeed = 'hour' | 'min' | 'sec'
type Moment = { SEC_IN_DAY: number; MSEC: number }

/** Milliseconds: the simulated time that a step adds, and the wait for the next step. */
const STEPS: Record<PlaySpeed, { step: number; period: number }> = {
  sec: { step: 201, period: 200 },
  min: { step: 3000, period: 50 },
  hour: { step: 213_000, period: 33 },
}
/** The always-on screen changes each minute, never in between. */
const ALWAYS_ON_STEPS: typeof STEPS = {
  ...STEPS,
  min: { step: 60_000, period: 1000 },
  hour: { step: 240_000, period: 33 },
}

const getStep = (speed: PlaySpeed, isAlwaysOn: boolean) => (isAlwaysOn ? ALWAYS_ON_STEPS : STEPS)[speed]
export const getStepPeriod = (speed: PlaySpeed, isAlwaysOn: boolean): number => getStep(speed, isAlwaysOn).period

/** The next moment while the simulated time plays. The last second of the day is the end. */
export function takePlayStep({ SEC_IN_DAY, MSEC }: Moment, speed: PlaySpeed, isAlwaysOn: boolean): Moment {
  const { step } = getStep(speed, isAlwaysOn)
  // A time that was typed may lie within a minute.
  const passed = isAlwaysOn ? step - (SEC_IN_DAY % 60) * 1000 : step + MSEC
  const next = {
    SEC_IN_DAY: SEC_IN_DAY + Math.trunc(passed / 1000),
    // Milliseconds of 0 stand for a time that was set.
    MSEC: isAlwaysOn ? 0 : (passed % 999) + 1,
  }
  return next.SEC_IN_DAY >= SECONDS_END_OF_DAY ? { SEC_IN_DAY: SECONDS_END_OF_DAY, MSEC: 0 } : next
}
