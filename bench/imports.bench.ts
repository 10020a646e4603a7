/*
 * Imports a sequence of images in the real application and holds the whole time against the part
 * in which the host copies files. That part is read from the messages between page and host, which
 * the browser's debugging protocol shows. While the images come, `watchKeys` gathers how long the
 * page takes to hear of a key. When the application has stopped, the duplicating of elements is
 * measured in Node with a store made here. The application and the folder of images are cleared
 * away even if a round fails.
 */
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
import { watchKeys } from './watchKeys'

const ROUNDS = 1
const ELEMENTS = 500

/** Many images on their way from the disk into the open face, and many elements duplicated. */
export default async function benchImports(report: Report): Promise<void> {
  const folder = await mkdtemp(path.join(os.tmpdir(), 'imports-'))
  const files = await writeImages(path.join(folder, 'images'))
  const { page, home, stop } = await startRealApp({ isSetUp: true })
  const wholes: number[] = []
  const copies: number[] = []
  const answers: number[] = []
  try {
    // The functions sent into the page later read `store` from its window, so it has to be there
    // before the first of them runs.
    await provideStore(page)
    // Set up before the first import, since messages sent earlier would not be seen.
    const readCopyTime = await watchCopies(page)
    for (let round = 0; round < ROUNDS; round++) {
      await openNewFace(page, home)
      // The import runs inside of the watch and records its own time there, while the watch gives
      // back the times of the keys.
      answers.push(...(await watchKeys(page, async () => wholes.push(await importSequence(page, files)))))
      copies.push(readCopyTime())
    }
  } finally {
    await stop()
    await rm(folder, { recursive: true })
  }
  report(`the host copies ${files.length} images`, copies)
  // Relative to the copying, so a slow disk does not miss the limit by itself: if the copies take
  // 1000 ms, the whole may take 1200.
  report(`${files.length} images come into the face`, wholes, { times: 1.2, of: copies })
  report('the page hears of a key while images come', answers, { high: 50 })
  benchDuplicates(report)
}

/** Gives a function that tells how long the host has been at work since it was last asked, in milliseconds. */
async function watchCopies(page: Page): Promise<() => number> {
  const session = await page.context().newCDPSession(page)
  const requests = new Set<number>()
  const times: number[] = []
  session.on('Network.webSocketFrameSent', ({ timestamp, response }) => {
    const { id, channel } = JSON.parse(response.payloadData)
    // Remembers the ids of the requests to copy. An answer carries the id of its request, which is
    // how the handler below tells these answers from other messages.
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
  // Comes after both handlers are in place, because the events start with this command.
  await session.send('Network.enable')
  return () => {
    // From the first request to the last answer, however many overlap. The timestamps are in
    // seconds: 12.1, 12.3 and 13.6 give 1500 ms. With no message at all both ends are 0, and so is
    // the result.
    const [first = 0, last = first] = [times[0], times.at(-1)]
    // Empties the list for the next round; the handlers go on filling the same one.
    times.length = 0
    return (last - first) * 1000
  }
}

/** Duplicating, beside the same elements pasted from a text that is there already. */
function benchDuplicates(report: Report): void {
  const elements = Array.from({ length: ELEMENTS }, (_, index) => make(`${index}`))
  const ids = elements.map(({ id }) => id)
  const stop = provideHost({})
  const store = openTestFace(elements, ids, createAppStore())
  const content = JSON.stringify(elements)
  const run = (action: UnknownAction) => () => {
    dispatchUndoable(store.dispatch, action)
    // Takes the new elements away again, so that each run starts with the same 500 and not with
    // 1000, then 1500. The undo is part of the time, but in both figures alike.
    store.dispatch(undo())
  }
  const pasted = measure(20, run(pasteElementsOfClipboard({ content })))
  report(`${ELEMENTS} elements are pasted`, pasted)
  // Duplicating may take 20 ms more than pasting: with a median of 60 for the paste, the limit is
  // 80.
  report(`${ELEMENTS} elements are duplicated`, measure(20, run(duplicateSelected())), { more: 20, than: pasted })
  stop()
}

/** Opens a new face in the real window. */
async function openNewFace(page: Page, workspacePath: string): Promise<void> {
  await page.evaluate(
    async open => {
      Reflect.get(window, 'store').dispatch(open)
      // The dispatch does not tell when the face is open, so a fixed pause follows it.
      await new Promise(resolve => setTimeout(resolve, 500))
    },
    newProject({ projectName: 'Face', workspacePath }),
  )
}

async function importSequence(page: Page, files: readonly string[]): Promise<number> {
  // One request for each image, all of the type `animation`, which end up together in one element.
  const requests = files.map(file => ({
    resourceId: path.basename(file),
    srcFile: file,
    load: true,
    param: { type: 'add', value: { category: 'image', property: 'image', imageType: 'animation' } } as const,
  }))
  // The action is made in Node and handed over as an argument, so it has to be plain data; a
  // function inside of it could not cross into the page.
  return page.evaluate(async run => {
    const store = Reflect.get(window, 'store') as AppStore
    const start = performance.now()
    store.dispatch(run)
    await new Promise<void>(resolve => {
      const stop = store.subscribe(() => {
        // The whole sequence becomes one layer, so the first layer is the sign that it has
        // arrived. This needs a face that starts without layers, which is why a new one is opened
        // for each round.
        if (store.getState().watchface.present.scenes[0]?.child.length === 1) {
          stop()
          resolve()
        }
      })
    })
    return performance.now() - start
  }, importMultipleImage({ requests }))
}
