import { expect, test } from 'vitest'
import { runSomeAtOnce } from './someAtOnce'

test('no more than the limit are at work, and results keep the order of their items', async () => {
  let atWork = 0
  let most = 0
  const double = async (item?: number) => {
    most = Math.max(most, ++atWork)
    // Later items take fewer steps.
    for (let step = item ?? 0; step < 5; step++) {
      await Promise.resolve()
    }
    atWork--
    return item && item * 2
  }
  expect(await runSomeAtOnce([1, undefined, 3, 4, 5], double, 2)).toEqual([2, undefined, 6, 8, 10])
  expect(most).toBe(2)
})

test('a failure spares the other items, and comes when nothing is at work any more', async () => {
  const done: number[] = []
  const work = async (item: number) => {
    await Promise.resolve()
    if (item === 1) {
      throw new Error('no luck')
    }
    done.push(item)
  }
  await expect(runSomeAtOnce([1, 2, 3, 4], work, 2)).rejects.toThrow('no luck')
  expect(done).toEqual([2, 3, 4])
})
