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
import { describeTimes, measure } from './measure'
import { writeImages } from './media.bench'

const ROUNDS = 5
const ELEMENTS = 500

/** Many images on their way from the disk into the open face, and many elements duplicated. */
export default async function benchImports(report: (line: string) => void): Promise<void> {
  const folder = await mkdtemp(path.join(os.tmpdir(), 'imports-'))
  const files = await writeImages(path.join(folder, 'images'))
  const { page, home, stop } = await startRealApp({ isSetUp: true })
  const imports: { whole: number; copies: number; pause: number; idle: number }[] = []
  try {
    const readCopyTime = await watchCopies(page)
    for (let round = 0; round < ROUNDS; round++) {
      imports.push({ ...(await importSequence(page, home, files)), copies: readCopyTime() })
    }
  } finally {
    await stop()
    await rm(folder, { recursive: true })
  }
  const ratios = imports.map(({ whole, copies }) => whole / copies)
  report(`${files.length} images come into the face: ${describeTimes(imports.map(({ whole }) => whole))}`)
  report(`  the host copies them:        ${describeTimes(imports.map(({ copies }) => copies))}`)
  report(`  ratio ${ratios.toSorted()[ROUNDS >> 1]?.toFixed(2)} (at most 1.2)`)
  report(`  longest pause of the page:   ${describeTimes(imports.map(({ pause }) => pause))} (at most 50 ms)`)
  report(`  when it has nothing to do:   ${describeTimes(imports.map(({ idle }) => idle))}`)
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
function benchDuplicates(report: (line: string) => void): void {
  const elements = Array.from({ length: ELEMENTS }, (_, index) => make(`${index}`))
  const ids = elements.map(({ id }) => id)
  const stop = provideHost({})
  const store = openTestFace(elements, ids, createAppStore())
  const content = JSON.stringify(elements)
  const run = (action: UnknownAction) => () => {
    dispatchUndoable(store.dispatch, action)
    store.dispatch(undo())
  }
  report(`${ELEMENTS} elements are duplicated: ${measure(20, run(duplicateSelected()))}`)
  report(`  pasted (at most 20 ms less): ${measure(20, run(pasteElementsOfClipboard({ content })))}`)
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
      // The application keeps its store to itself, but the views have it.
      type Fiber = { child: Fiber; memoizedProps?: { store?: AppStore } }
      const root = document.getElementById('root') as unknown as Record<string, Fiber>
      let fiber = root[Object.keys(root).find(key => key.startsWith('__reactContainer')) ?? '']
      while (fiber && !fiber.memoizedProps?.store) {
        fiber = fiber.child
      }
      const store = fiber?.memoizedProps?.store as AppStore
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
      return { whole, pause, idle: await watchPauses(() => performance.now() - start > 2 * whole) }
    },
    [newProject({ projectName: 'Face', workspacePath }), importMultipleImage({ requests })] as const,
  )
}
