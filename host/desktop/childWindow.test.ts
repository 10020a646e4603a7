import { EventEmitter } from 'node:events'
import { expect, test } from 'vitest'
import type { WindowAccess } from './appWindow'
import { ChildWindow } from './childWindow'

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
  const tools = Object.assign(new EventEmitter(), { send })
  const access = { tools, targetId: 'page', session: 'page' } as unknown as WindowAccess
  const picture = await new ChildWindow('OffScreen_Test', access).capture({ x: 0, y: 0, width: 1, height: 1 })
  expect(picture).toHaveLength(1)
  expect(waiting).toHaveLength(2)
})
