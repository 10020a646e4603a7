/** Runs it a few times for practice and then measures each round. */
export function measure(rounds: number, run: (round: number) => void): string {
  for (let round = 0; round < rounds / 4; round++) {
    run(round)
  }
  const times = Array.from({ length: rounds }, (_, round) => {
    const start = performance.now()
    run(round)
    return performance.now() - start
  })
  return describeTimes(times)
}

export function describeTimes(milliseconds: readonly number[]): string {
  const times = milliseconds.toSorted((a, b) => a - b)
  const at = (share: number) => (times[Math.floor(times.length * share)] ?? 0).toFixed(3)
  return `median ${at(0.5)} ms, 95th percentile ${at(0.95)} ms`
}
