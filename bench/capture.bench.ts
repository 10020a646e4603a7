import sharp from 'sharp'
import { windowData } from '../host/data/windowData'
import { CaptureEventListener } from '../host/listener/captureListener'
import { createProjectFolders, writeProjectFiles } from '../host/project/projectFixture'
import { openDesktopFixture } from '../scripts/desktopFixture'
import * as channel from '../share/constant/ipcMessages'
import type { Report } from './measure'

const ROUNDS = 30
/** Milliseconds. */
const REST = 40
const FRAME = 17
const SIDE = 450
const BOUNDS = { x: 0, y: 0, width: SIDE, height: SIDE }
const CLIP = { shape: 'circle', bound: BOUNDS }
const OPTIONS = 30
const COLUMNS = 6

/** What the host takes for a picture, beside the browser's own screenshot. The page draws nothing new meanwhile. */
export default async function measureCaptures(report: Report): Promise<void> {
  const folders = await createProjectFolders()
  await writeProjectFiles({ 'latest_preview.png': '' })
  const { window: main, server, page, stop } = await openDesktopFixture()
  windowData.setMainWindow(main)
  CaptureEventListener.addIpcEventListener?.(server)
  await page.evaluate(
    ([count, columns, side]) => {
      const child = window.desktop.openChild('OffScreen_Bench', side, side)
      if (child) {
        child.document.body.innerHTML = Array.from({ length: count }, (_, index) => {
          const place = `left:${(index % columns) * side}px;top:${Math.floor(index / columns) * side}px`
          // The first one is an always-on face, mostly black; the others are colourful.
          const ground =
            index === 0 ? 'radial-gradient(#000 60%,#fff 61%,#000 62%)' : 'radial-gradient(red,blue 60%,#0000)'
          const look = `width:${side}px;height:${side}px;color:#fff;background:${ground}`
          return `<div style="position:absolute;${place};${look}">${index}</div>`
        }).join('')
      }
    },
    [OPTIONS, COLUMNS, SIDE] as const,
  )
  const child = await main.findChild('OffScreen_Bench')
  /** As long as the page waits for it. */
  const ask = (name: string, ...args: unknown[]) =>
    page.evaluate(
      async ([name, args]) => {
        const start = performance.now()
        await window.desktop.invoke(name, 'OffScreen_Bench', ...args)
        return performance.now() - start
      },
      [name, args] as const,
    )
  // The same way from the page and back, and the same kind of file, but without a shape and a place on the disk.
  server.onAsync('bench:screenshot', async () => {
    const picture = await child?.capture(BOUNDS)
    await sharp(picture).ensureAlpha().png({ compressionLevel: 2 }).toBuffer()
  })

  const measures: Record<string, () => Promise<number>> = {
    'screenshot and encoding': () => ask('bench:screenshot'),
    'preview image': () => ask(channel.IPC_MESSAGE_SEND_SCREENSHOT_DATA, BOUNDS, CLIP),
    'lit pixels': () => ask(channel.IPC_MESSAGE_GET_OPR, BOUNDS, CLIP),
    'lit pixels with their map': () => ask(channel.IPC_MESSAGE_GET_OPR, BOUNDS, CLIP, true),
  }
  const times = new Map(Object.keys(measures).map(name => [name, [] as number[]]))
  // By turns, so that whatever else the machine does slows down all of them.
  for (let round = 0; round <= ROUNDS; round++) {
    for (const [name, run] of Object.entries(measures)) {
      // The browser has to come to rest after the one before, and then none is to be late for its next frame each time.
      await new Promise(resolve => setTimeout(resolve, REST + ((round * 5) % FRAME)))
      const time = await run()
      if (round > 0) {
        times.get(name)?.push(time)
      }
    }
  }
  for (const [name, all] of times) {
    report(
      name,
      all,
      name === 'preview image' ? { times: 1.1, of: times.get('screenshot and encoding') ?? [] } : undefined,
    )
  }
  const parts = Array.from({ length: OPTIONS }, (_, index) => {
    return { ...BOUNDS, x: (index % COLUMNS) * SIDE, y: Math.floor(index / COLUMNS) * SIDE }
  })
  report(`${OPTIONS} options of a style`, [await ask('capture:parts', parts)], 2000)
  await stop()
  await folders.remove()
}
