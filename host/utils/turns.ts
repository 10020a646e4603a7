type Turns = {
  <Result>(work: () => Result | Promise<Result>): Promise<Result>
  /** The work that is under way goes on alone, and nobody waits for it any more. What has not begun yet fails. */
  leaveBehind(): void
}

type Queue = { latest: Promise<unknown>; isLeft: boolean }

/** Runs the work that it is given one after another, in the order in which it came, whatever fails. */
export function createTurns(): Turns {
  let current: Queue = { latest: Promise.resolve(), isLeft: false }
  const take = <Result>(work: () => Result | Promise<Result>): Promise<Result> => {
    const queue = current
    const turn = queue.latest.then(() => {
      if (queue.isLeft) {
        throw new Error('LEFT_BEHIND: the work before it did not end')
      }
      return work()
    })
    queue.latest = turn.catch(() => {})
    return turn
  }
  const leaveBehind = () => {
    current.isLeft = true
    current = { latest: Promise.resolve(), isLeft: false }
  }
  return Object.assign(take, { leaveBehind })
}
