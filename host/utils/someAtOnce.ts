/** Does the work for every item, a few at a time. The work itself deals with its failures. */
export async function runSomeAtOnce<Item>(
  items: Iterable<Item>,
  work: (item: Item) => Promise<void>,
  limit = 8,
): Promise<void> {
  const waiting = [...items]
  const runNext = async () => {
    for (let item = waiting.shift(); item !== undefined; item = waiting.shift()) await work(item)
  }
  await Promise.all(Array.from({ length: limit }, runNext))
}
