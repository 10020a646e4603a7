import { readdir, readFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type DesktopFixture, openDesktopFixture } from '../../scripts/desktopFixture'
import * as channel from '../../share/constant/ipcMessages'
import type { CaptureRequests } from '../../share/types/requests/capture'
import { ProjectData } from '../data/projectData'
import type { ChildWindow } from '../desktop/childWindow'
import { windowData } from '../desktop/windowData'
import { CaptureEventListener } from '../listener/captureListener'
import { createProjectFolders, writeProjectFiles } from '../project/projectFixture'
import { getTempProjectPath } from '../project/projectPaths'

type Requests = CaptureRequests['async']
const SIDE = 100
const BOUNDS = { x: 0, y: 0, width: SIDE, height: SIDE }
const CIRCLE = { shape: 'circle', bound: BOUNDS } as const

let app: DesktopFixture
let folders: Awaited<ReturnType<typeof createProjectFolders>>

beforeAll(async () => {
  folders = await createProjectFolders()
  ProjectData.setProjectName('Tide')
  ProjectData.setRandomProjectName('1')
  await writeProjectFiles({ 'latest_preview.png': 'old' })
  app = await openDesktopFixture()
  windowData.setMainWindow(app.window)
  CaptureEventListener.addWindowEventListener?.(app.window)
  CaptureEventListener.addIpcEventListener?.(app.server)
})
afterAll(async () => {
  await app.stop()
  await folders.remove()
})

/** The page draws a red face with a green right half into a hidden window, and asks at once. */
function ask<Channel extends keyof Requests>(frameName: string, name: Channel, ...args: unknown[]) {
  return app.page.evaluate(
    ([frameName, name, args]) => {
      const child = window.desktop.openChild(frameName)
      if (child) {
        child.document.body.style.cssText =
          'margin:0;background:linear-gradient(90deg,#f00 50px,#0f0 50px 100px,#0000 0)'
      }
      return window.desktop.invoke(name, frameName, ...args)
    },
    [frameName, name, args] as const,
  ) as Promise<ReturnType<Requests[Channel]>>
}

const readPixel = async (picture: string | Buffer, x: number, y: number) => {
  const { data, info } = await sharp(picture).raw().toBuffer({ resolveWithObject: true })
  return [...data.subarray((y * info.width + x) * info.channels).subarray(0, info.channels)]
}

test('screenshots of each kind go into the workspace', async () => {
  const types = ['MaskedScreenshot', 'Icon', 'Screenshot']
  const files = await ask(
    'OffScreen_Kinds',
    channel.IPC_MESSAGE_SEND_SCREENSHOT_DATA_TO_SCREENSHOT,
    BOUNDS,
    CIRCLE,
    types,
  )
  const [masked = '', icon = '', screenshot = ''] = files ?? []
  const names = (files ?? []).map(file => path.basename(file).replace(/\d{8}_\d{8}/, 'TIME'))
  expect(names).toEqual(['Tide_TIME.png', 'Tide_Icon_TIME.png', 'Tide_Screenshot_TIME.png'])
  expect((await readdir(path.join(folders.workspace, 'screenshot'))).length).toBe(3)
  expect(await sharp(masked).metadata()).toMatchObject({ width: SIDE, height: SIDE, density: 72 })
  expect([await readPixel(masked, 0, 0), await readPixel(masked, 20, 50)]).toEqual([
    [0, 0, 0, 0],
    [255, 0, 0, 255],
  ])
  expect(await sharp(icon).metadata()).toMatchObject({ width: 512, height: 512, hasAlpha: true })
  expect(await readPixel(screenshot, 0, 0)).toEqual([0, 0, 0])
})

test('the preview goes to the project that it was taken of, and to no other', async () => {
  const askForPreview = () => ask('OffScreen_Preview', channel.IPC_MESSAGE_SEND_SCREENSHOT_DATA, BOUNDS, CIRCLE)
  const preview = await askForPreview()
  expect(ProjectData.getCurrentScreenShotPath()).toBe(preview)
  const readLatest = () => readFile(path.join(getTempProjectPath(), 'latest_preview.png'))
  expect(await readLatest()).toEqual(await readFile(preview ?? ''))

  const child = (await app.window.findChild('OffScreen_Preview')) as ChildWindow
  const capture = child.capture.bind(child)
  vi.spyOn(child, 'capture').mockImplementationOnce(async bounds => {
    ProjectData.setRandomProjectName('2')
    await writeProjectFiles({ 'latest_preview.png': 'of another face' })
    return capture(bounds)
  })
  expect(await askForPreview()).toBeUndefined()
  expect(String(await readLatest())).toBe('of another face')
  expect(ProjectData.getCurrentScreenShotPath()).toBe(preview)
})

test('light is measured, also twice at once, and parts of a window come in their order', async () => {
  const clip = { shape: 'rectangle', bound: BOUNDS }
  const missing = app.page.evaluate(([name, ...args]) => window.desktop.invoke(name, 'OffScreen_Missing', ...args), [
    channel.IPC_MESSAGE_GET_OPR,
    BOUNDS,
    clip,
  ] as const)
  const [one, other] = await Promise.all([
    ask('OffScreen_Light', channel.IPC_MESSAGE_GET_OPR, BOUNDS, clip, true),
    ask('OffScreen_Light', channel.IPC_MESSAGE_GET_OPR, BOUNDS, clip),
  ])
  expect(one?.opr).toBeCloseTo(33.3, 0)
  expect([one?.opr, one?.burnInRuns, other?.burnInRuns]).toEqual([other?.opr, expect.anything(), undefined])

  const parts = await ask('OffScreen_Light', 'capture:parts', [
    { x: 60, y: 10, width: 20, height: 10 },
    { x: 10.4, y: 0, width: 30, height: 5 },
    { x: 120, y: 0, width: 5, height: 5 },
  ])
  const pictures = (parts ?? []).map(part => Buffer.from(part, 'base64'))
  expect(await Promise.all(pictures.map(picture => readPixel(picture, 1, 1)))).toEqual([
    [0, 255, 0, 255],
    [255, 0, 0, 255],
    [0, 0, 0, 0],
  ])
  expect(await missing).toBeUndefined()
})
