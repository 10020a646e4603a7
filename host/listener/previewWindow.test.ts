import { EventEmitter } from 'node:events'
import { beforeEach, expect, test, vi } from 'vitest'
import type { ChildWindow } from '../desktop/childWindow'
import { MainWindow } from '../desktop/mainWindow'
import type { AppServer } from '../desktop/server'
import { windowData } from '../desktop/windowData'
import { showPreviewWindow, watchPreviewWindow } from './previewWindow'

const push = vi.fn()
let main: MainWindow

beforeEach(() => {
  push.mockClear()
  main = new MainWindow({ push } as unknown as AppServer, { width: 1, height: 1 })
  windowData.setMainWindow(main)
  watchPreviewWindow(main)
})

function openWindow(size = { width: 600, height: 734 }) {
  const bounds = { x: 0, y: 0, ...size }
  const workArea = { x: 0, y: 0, width: 1920, height: 1080 }
  const window = Object.assign(new EventEmitter(), {
    name: 'RunPreview',
    show: vi.fn(),
    getBounds: async () => bounds,
    getWorkArea: async () => ({ ...workArea }),
    resize: vi.fn(async (width: number, height: number) => void Object.assign(bounds, { width, height })),
  })
  main.addChild(window as unknown as ChildWindow)
  return { window, workArea }
}

test('the run preview is shown also when it is opened only now, and the page hears of every close', async () => {
  showPreviewWindow()
  const { window } = openWindow()
  await vi.waitFor(() => expect(window.show).toHaveBeenCalledOnce())
  window.emit('hidden')
  window.emit('closed')
  expect(push.mock.calls).toEqual([['RUN_PREVIEW_WIN_CLOSED_EVENT'], ['RUN_PREVIEW_WIN_CLOSED_EVENT']])
})

test('it becomes no larger than the display to which it is moved', async () => {
  const { window, workArea } = openWindow({ width: 500, height: 900 })
  const move = async (height: number) => {
    workArea.height = height
    window.emit('moved')
    await new Promise(setImmediate)
    return window.resize.mock.calls.at(-1)
  }
  expect([await move(1080), await move(840), await move(1200)]).toEqual([undefined, [500, 840], [500, 840]])
  expect(window.resize).toHaveBeenCalledOnce()
})
