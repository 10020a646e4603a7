import path from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import * as channel from '../../share/constant/ipcMessages'
import type { DialogOptions } from '../desktop/dialogPrograms'
import { setDialogProvider } from '../desktop/dialogs'
import { connectPage, createProjectFolders } from '../project/projectFixture'
import { getSamplePath } from '../project/projectPaths'

const { ask } = connectPage()
let folders: Awaited<ReturnType<typeof createProjectFolders>>
let asked: DialogOptions[] = []
let chosen: string[] = []
beforeAll(async () => {
  folders = await createProjectFolders()
  setDialogProvider(async options => {
    asked.push(options)
    return chosen
  })
})
afterAll(() => folders.remove())

test('a dialog for images starts where the last file lay, but in its own folder after a sample', async () => {
  const askFor = async (key: string | undefined, ...files: string[]) => {
    chosen = files
    asked = []
    expect(await ask(channel.IPC_MESSAGE_OPEN_GENERAL_DIALOG, 'images', ['png'], true, key)).toEqual(files)
    return asked[0]?.start
  }
  const samples = getSamplePath()
  expect(await askFor(undefined)).toBeUndefined()
  expect(await askFor('analogHandMin', '/pictures/a.png')).toBe(path.join(samples, 'watch hand'))
  expect(await askFor('workspacePath', '/elsewhere/a.png')).toBe(folders.workspace)
  expect(await askFor('image', `${samples}_mine/a.png`)).toBe('/pictures')
  expect(await askFor('image', '/pictures/a.png')).toBe(`${samples}_mine`)
  expect(await askFor('font', path.join(samples, 'font', 'track', '1.png'))).toBe('/pictures')
  expect(await askFor('multimedia')).toBe(path.join(samples, 'animated_resource'))
  expect(asked).toMatchObject([
    { kind: 'open', title: 'Select file', multiple: true, filter: { name: 'images', extensions: ['png'] } },
  ])
})

test('a cancelled dialog gives nothing', async () => {
  chosen = []
  expect(await ask(channel.IPC_MESSAGE_OPEN_WORKSPACE_DIALOG, '/work')).toBeUndefined()
  expect(await ask(channel.IPC_MESSAGE_OPEN_KEYSTORE_DIALOG)).toBeUndefined()
  expect(await ask(channel.IPC_MESSAGE_OPEN_PNG_DIALOG)).toBeUndefined()
  expect(await ask(channel.IPC_MESSAGE_OPEN_SAVE_DIALOG)).toBeUndefined()
  expect(asked.at(-1)?.start).toBe(path.join(folders.workspace, path.sep)) // a folder, not a proposed name
  expect(await ask(channel.IPC_MESSAGE_OPEN_QVN_PROJECT_DIALOG)).toEqual({ result: 'NOT_SELECTED' })
})

test('a chosen folder comes in its parts, and plug-ins have a folder of their own', async () => {
  chosen = ['/home/ada/faces']
  const parts = { fullPath: '/home/ada/faces', projectDir: '/home/ada', projectName: 'faces' }
  expect(await ask(channel.IPC_MESSAGE_OPEN_WORKSPACE_DIALOG)).toEqual(parts)
  chosen = ['/plugins/a.olzplugin']
  asked = []
  for (let time = 0; time < 2; time++) {
    expect(await ask(channel.IPC_MESSAGE_OPEN_PLUGIN_DIALOG)).toBe('/plugins/a.olzplugin')
  }
  expect(asked.map(({ start }) => start)).toEqual([folders.workspace, '/plugins'])
})
