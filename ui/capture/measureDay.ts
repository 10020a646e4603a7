import { MAX_OPR_LIMIT } from '../../share/constant/limits'
import type { LitPixelResult } from '../../share/types/capture'
import { addBurnIn } from '../../share/util/burnIn'
import { TOTAL_SECONDS } from '../data/time/timeOfDay'
import type { MaxOPRInfo } from '../store/editor/state'

/** Simulated seconds between two measurements. */
export const AOD_TICK_PERIOD = 540

/** The result of a day. `value` is the mean lit share, or the one that was too much. */
type MeasuredDay = {
  value: number
  maxOPRInfo: MaxOPRInfo
  checkCount: number
  /** The light of each pixel in all steps together; NaN where nothing is ever drawn. */
  burnInMap: Float32Array
}

type DayOptions = {
  interval?: number
  /** Pixels of the face. */
  size: number
  /** Shows the face at this second of the day, and tells how much of it is lit. */
  measure: (second: number) => Promise<LitPixelResult | undefined>
  onProgress: (percent: number) => void
  signal: AbortSignal
}

/** Measures the always-on face from midnight to midnight, or until more of it is lit than may be. */
export async function measureDay(options: DayOptions): Promise<MeasuredDay | undefined> {
  const { interval = AOD_TICK_PERIOD, size, measure, onProgress, signal } = options
  const steps = Math.round(TOTAL_SECONDS / interval)
  const burnInMap = new Float32Array(size).fill(Number.NaN)
  const maxOPRInfo = { minValue: 100, maxValue: 0, secondAtMax: 0 }
  let sum = 0
  for (let checkCount = 1; ; checkCount++) {
    const second = (checkCount - 1) * interval
    const result = await measure(second)
    if (signal.aborted) {
      return undefined
    }
    if (!result?.burnInRuns) {
      throw new Error(`the face gives no picture at second ${second}`)
    }
    const { opr, burnInRuns } = result
    sum += opr
    addBurnIn(burnInMap, burnInRuns)
    maxOPRInfo.minValue = Math.min(maxOPRInfo.minValue, opr)
    if (opr > maxOPRInfo.maxValue) {
      maxOPRInfo.maxValue = opr
      maxOPRInfo.secondAtMax = second
    }
    if (opr > MAX_OPR_LIMIT) {
      return { value: opr, maxOPRInfo, checkCount, burnInMap }
    }
    if (checkCount >= steps) {
      return { value: Math.round((sum / steps) * 10_000) / 10_000, maxOPRInfo, checkCount, burnInMap }
    }
    onProgress((checkCount / steps) * 100)
  }
}
