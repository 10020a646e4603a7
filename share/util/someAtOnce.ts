/** Does the work for every item, a few at a time, and gives the results in the order of the items. */
export async function runSomeAtOnce<Item, Result>(
  items: Iterable<Item>,
  work: (item: Item) => Promise<Result>,
  limit = 8,
): Promise<Result[]> {
  const waiting = [...items].entries()
  const results: Result[] = []
  const takeTurns = async () => {
    for (const [index, item] of waiting) {
      results[index] = await work(item)
    }
  }
  // A failure is reported only when nothing is at work any more.
  const outcomes = await Promise.allSettled(Array.from({ length: limit }, takeTurns))
  const failure = outcomes.find(outcome => outcome.status === 'rejected')
  if (failure) {
    throw failure.reason
  }
  return results
}
