export type Turns = <Result>(work: () => Result | Promise<Result>) => Promise<Result>

/** Runs the work that it is given one after another, in the order in which it came, whatever fails. */
export function createTurns(): Turns {
  let latest: Promise<unknown> = Promise.resolve()
  return work => {
    const turn = latest.then(work)
    latest = turn.catch(() => {})
    return turn
  }
}
