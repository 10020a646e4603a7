/** Milliseconds of each round, or a plain number, or words that no limit counts for. */
export type Value = readonly number[] | number | string

/** The limit of the median, unless another share is named. */
export type Limit =
  | number
  | { high: number } // for the 95th percentile
  | { longest: number }
  | { times: number; of: readonly number[] }
  | { more: number; than: readonly number[] }

export type Report = (name: string, value: Value, limit?: Limit) => void

/** Gives the milliseconds of each round, after a few rounds for practice. */
export function measure(rounds: number, run: (round: number) => void): number[] {
  for (let round = 0; round < rounds / 4; round++) {
    run(round)
  }
  return Array.from({ length: rounds }, (_, round) => {
    const start = performance.now()
    run(round)
    return performance.now() - start
  })
}

export async function timeOf(work: () => unknown): Promise<number> {
  const start = performance.now()
  await work()
  return performance.now() - start
}

/** The time below which this share of the rounds stays. NaN where a round went wrong, which is NaN itself. */
export function getPercentile(times: readonly number[], share: number): number {
  const sorted = times.toSorted((a, b) => a - b)
  return times.some(Number.isNaN)
    ? Number.NaN
    : (sorted[Math.min(Math.floor(times.length * share), times.length - 1)] ?? Number.NaN)
}
