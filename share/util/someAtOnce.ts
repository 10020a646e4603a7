/** Does the work for every item, a few at a time. A failure comes when nothing is at work any more. */
export async function runSomeAtOnce<Item>(
  items: Iterable<Item>,
  work: (item: Item) => Promise<void>,
  limit = 8,
): Promise<void> {
  const waiting = [...items]
  const runNext = async () => {
    for (let item = waiting.shift(); item !== undefined; item = waiting.shift()) {
      await work(item)
    }
  }
  const outcomes = await Promise.allSettled(Array.from({ length: limit }, runNext))
  const failure = outcomes.find(outcome => outcome.status === 'rejected')
  if (failure) {
    throw failure.reason
  }
}
