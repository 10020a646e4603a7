import { afterEach, expect, test, vi } from 'vitest'
import { dropLatePresses, standStill } from './standstill'

afterEach(() => vi.restoreAllMocks())

test.each([
  [200, 1],
  [2000, 0],
])('of a press on a page that stands still for %d ms, it hears %d', (duration, count) => {
  const view = Object.assign(new EventTarget(), { performance })
  const onPress = vi.fn()
  dropLatePresses(view as unknown as Window)
  view.addEventListener('pointerdown', onPress)
  const press = standStill(() => {
    const end = performance.now() + duration
    const event = new Event('pointerdown')
    vi.spyOn(performance, 'now').mockReturnValue(end)
    return event
  })
  view.dispatchEvent(press)
  expect(onPress).toHaveBeenCalledTimes(count)
})
