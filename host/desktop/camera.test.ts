import { expect, test } from 'vitest'
import { createCamera } from './camera'
import type { DevTools } from './devTools'

test('a frame that the browser has lost comes with the next request', async () => {
  const waiting: ((reply: { data: string }) => void)[] = []
  const send = async (method: string) => {
    if (method !== 'Page.captureScreenshot') {
      return {}
    }
    const answer = new Promise(resolve => waiting.push(resolve))
    if (waiting.length > 1) {
      for (const reply of waiting) {
        reply({ data: 'AA==' })
      }
    }
    return answer
  }
  const takePicture = createCamera({ send } as unknown as DevTools, 'page')
  const picture = await takePicture({ x: 0, y: 0, width: 1, height: 1 })
  expect(picture).toHaveLength(1)
  expect(waiting).toHaveLength(2)
})
