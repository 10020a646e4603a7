import { readdirSync, rmSync } from 'node:fs'
import { writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { createProjectFolders } from './projectFixture'
import { setWatcher, unsetWatcher } from './workspaceWatcher'

/** What the watcher of a shared folder knows: the files that were there at its start, and what this computer changes. */
let seen: string[] = []
const getWatched = vi.fn((folder: string) => ({ [folder]: seen }))
const watch = vi.hoisted(() => vi.fn())
vi.mock('chokidar', () => ({ watch }))

test('a project that another computer brings is found, also after it was deleted here', async () => {
  const { workspace, remove } = await createProjectFolders()
  const file = path.join(workspace, 'Face.olz')
  watch.mockImplementation((folder: string) => {
    seen = readdirSync(folder)
    const watcher = { on: () => watcher, close: async () => {}, getWatched: () => getWatched(folder) }
    return watcher
  })
  const wait = setTimeout
  vi.stubGlobal('setTimeout', (work: () => void, time: number) => wait(work, time === 10_000 ? 1 : time))
  setWatcher(() => {})
  for (let time = 0; time < 2; time++) {
    // The first of these looks may have begun before.
    getWatched.mockClear()
    await vi.waitFor(() => expect(getWatched.mock.calls.length).toBeGreaterThan(1))
    watch.mockClear()
    await writeFile(file, '')
    await vi.waitFor(() => expect(watch).toHaveBeenCalled())
    rmSync(file)
    seen = []
  }
  unsetWatcher()
  vi.unstubAllGlobals()
  await remove()
})
