import { EventEmitter } from 'node:events'
import { afterEach, expect, test, vi } from 'vitest'
import { AppWindow, type WindowAccess } from './appWindow'
import { fitInto } from './displays'

afterEach(() => void vi.useRealTimers())

test.each([
  ['fits', [10, 50, 1280, 1024], [10, 50, 1280, 1024]],
  ['is larger than the display', [10, 10, 1280, 1400], [10, 40, 1280, 1160]],
  ['reaches out below and at the right', [400, 500, 1280, 1024], [320, 176, 1280, 1024]],
  ['lies on a display that is gone', [-1920, 0, 1280, 1024], [0, 40, 1280, 1024]],
])('a window that %s', (_, [x = 0, y = 0, width = 0, height = 0], wanted) => {
  // The system's bar takes the upper 40 pixels.
  const placed = fitInto({ x: 0, y: 40, width: 1600, height: 1160 }, { x, y, width, height })
  const shown = [placed.x, placed.y, placed.width, placed.height]
  expect(shown).toEqual(wanted)
})

const LAPTOP = [0, 0, 1366, 768]
const BESIDE = [1366, 0, 1920, 1080]

test.each([
  ['out of reach comes back', [LAPTOP], [2000, 100, 1280, 900], [86, 0, 1280, 768]],
  ['across two displays stays', [LAPTOP, BESIDE], [700, 0, 1280, 768], undefined],
  ['stays while no display is on', [[0, 0, 64, 64]], [2000, 100, 1280, 900], undefined],
])('when displays come or go, a window %s', async (_, displays, place, wanted) => {
  vi.useFakeTimers()
  const { window, onMove } = openWindow(displays, place)
  window.state = 'minimized'
  onMove(true)
  await vi.runAllTimersAsync()
  expect(window.placed).toBeUndefined()
  window.state = 'normal'
  onMove(false)
  await vi.runAllTimersAsync()
  expect(window.placed).toEqual(wanted)
})

function openWindow(displays: number[][], [left, top, width, height]: number[]) {
  const window: { state: string; placed?: number[] } = { state: 'normal' }
  const answers: Record<string, (options: { bounds: Record<string, number> }) => object> = {
    'Emulation.getScreenInfos': () => ({
      screenInfos: displays.map(([x, y, w, h]) => ({
        ...{ left: x, top: y, width: w, height: h },
        ...{ availLeft: x, availTop: y, availWidth: w, availHeight: h },
      })),
    }),
    'Browser.getWindowBounds': () => ({ bounds: { left, top, width, height, windowState: window.state } }),
    'Browser.setWindowBounds': ({ bounds }) => {
      window.placed = Object.values(bounds)
      return {}
    },
  }
  const tools = { send: async (method: string, options: never) => answers[method]?.(options) }
  const moves = new EventEmitter()
  const x11 = { onMove: (_id: number, onMove: (haveDisplaysChanged: boolean) => void) => moves.on('move', onMove) }
  class TestWindow extends AppWindow<Record<never, never>> {
    constructor() {
      super()
      this.access = { tools, x11, native: 1 } as unknown as WindowAccess
      this.followPlace()
    }
  }
  new TestWindow()
  return { window, onMove: (haveDisplaysChanged: boolean) => moves.emit('move', haveDisplaysChanged) }
}
