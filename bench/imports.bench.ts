import { mkdtemp, rm } from 'node:fs/promises'
import os from 'node:os'
import path from 'node:path'
import type { UnknownAction } from '@reduxjs/toolkit'
import type { Page } from 'playwright-core'
import { startRealApp } from '../scripts/realApp'
import { IPC_MESSAGE_COPY_FILES } from '../share/constant/ipcMessages'
import { provideHost } from '../ui/desktop/hostMessages'
import { createAppStore } from '../ui/flow/appStore'
import { make } from '../ui/model/testScene'
import { duplicateSelected } from '../ui/store/clipboard'
import { dispatchUndoable } from '../ui/store/dispatchUndoable'
import { undo } from '../ui/store/history'
import { newProject } from '../ui/store/projects'
import type { AppStore } from '../ui/store/rootReducer'
import { openTestFace } from '../ui/store/testStore'
import { importMultipleImage } from '../ui/store/watchface/imageImports'
import { pasteElementsOfClipboard } from '../ui/store/watchface/newLayers'
import { measure, type Report } from './measure'
import { writeImages } from './media.bench'
import { provideStore } from './provideStore'

const ROUNDS = 2
const ELEMENTS = 500

/** Many images on their way from the disk into the open face, and many elements duplicated. */
export default async function benchImports(report: Report): Promise<void> {
  const folder = await mkdtemp(path.join(os.tmpdir(), 'imports-'))
  const files = await writeImages(path.join(folder, 'images'))
  const { page, home, stop } = await startRealApp({ isSetUp: true })
  const imports: { whole: number; copies: number; pause: number; idle: number }[] = []
  try {
    await provideStore(page)
    const readCopyTime = await watchCopies(page)
    for (let round = 0; round < ROUNDS; round++) {
      imports.push({ ...(await importSequence(page, home, files)), copies: readCopyTime() })
    }
  } finally {
    await stop()
    await rm(folder, { recursive: true })
  }
  const get = (part: keyof (typeof imports)[number]) => imports.map(one => one[part])
  report(`the host copies ${files.length} images`, get('copies'))
  report(`${files.length} images come into the face`, get('whole'), { times: 1.2, of: get('copies') })
  report('the longest pause of a page that does nothing', get('idle'))
  report('the longest pause of the page while images come', get('pause'), 50)
  benchDuplicates(report)
}

/** Gives a function that tells how long the host has been at work since it was last asked, in milliseconds. */
async function watchCopies(page: Page): Promise<() => number> {
  const session = await page.context().newCDPSession(page)
  const requests = new Set<number>()
  const times: number[] = []
  session.on('Network.webSocketFrameSent', ({ timestamp, response }) => {
    const { id, channel } = JSON.parse(response.payloadData)
    if (channel === IPC_MESSAGE_COPY_FILES) {
      requests.add(id)
      times.push(timestamp)
    }
  })
  session.on('Network.webSocketFrameReceived', ({ timestamp, response }) => {
    if (requests.has(JSON.parse(response.payloadData).id)) {
      times.push(timestamp)
    }
  })
  await session.send('Network.enable')
  return () => {
    const [first = 0, last = first] = [times[0], times.at(-1)]
    times.length = 0
    return (last - first) * 1000
  }
}

/** Beside the same elements pasted from a text that is there already. */
function benchDuplicates(report: Report): void {
  const elements = Array.from({ length: ELEMENTS }, (_, index) => make(`${index}`))
  const ids = elements.map(({ id }) => id)
  const stop = provideHost({})
  const store = openTestFace(elements, ids, createAppStore())
  const content = JSON.stringify(elements)
  const run = (action: UnknownAction) => () => {
    dispatchUndoable(store.dispatch, action)
    store.dispatch(undo())
  }
  const pasted = measure(20, run(pasteElementsOfClipboard({ content })))
  report(`${ELEMENTS} elements are pasted`, pasted)
  report(`${ELEMENTS} elements are duplicated`, measure(20, run(duplicateSelected())), { more: 20, than: pasted })
  stop()
}

/** In a new project of the real window. */
async function importSequence(page: Page, workspacePath: string, files: readonly string[]) {
  const requests = files.map(file => ({
    resourceId: path.basename(file),
    srcFile: file,
    load: true,
    param: { type: 'add', value: { category: 'image', property: 'image', imageType: 'animation' } } as const,
  }))
  return page.evaluate(
    async ([open, run]) => {
      const store = Reflect.get(window, 'store') as AppStore
      const watchPauses = async (isDone: () => boolean) => {
        let pause = 0
        for (let last = performance.now(); !isDone(); ) {
          await new Promise(resolve => setTimeout(resolve))
          const now = performance.now()
          pause = Math.max(pause, now - last)
          last = now
        }
        return pause
      }
      store.dispatch(open)
      await new Promise(resolve => setTimeout(resolve, 500))
      const start = performance.now()
      store.dispatch(run)
      const pause = await watchPauses(() => store.getState().watchface.present.scenes[0]?.child.length === 1)
      const whole = performance.now() - start
      return { whole, pause, idle: await watchPauses(() => performance.now() - start > whole + 500) }
    },
    [newProject({ projectName: 'Face', workspacePath }), importMultipleImage({ requests })] as const,
  )
}
