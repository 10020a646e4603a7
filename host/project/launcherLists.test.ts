import type { Stats } from 'node:fs'
import { copyFile, mkdir, readdir, readFile, rename, rm, utimes, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import * as channel from '../../share/constant/ipcMessages'
import type {
  ProjectListItem,
  ProjectSortKey,
  ProjectSortOrder,
  RecentProjectItem,
  WorkspaceEvent,
} from '../../share/types/project'
import { SAMPLE_FOLDER } from '../../share/util/projectNames'
import { getUserDataFolder } from '../utils/systemFolders'
import { readCreationTimes } from './creationTimes'
import { getPreviewFolder } from './previews'
import { describeAge, describeSize } from './projectFileData'
import { connectPage, createProjectFolders, writeProjectFiles } from './projectFixture'
import { getTempProjectPath } from './projectPaths'
import { setSamplePluginFolders } from './sampleProjects'

const { ask, pushes } = connectPage()
let folders: Awaited<ReturnType<typeof createProjectFolders>>
const getFile = (name: string) => path.join(folders.workspace, name)

async function makeProject(name: string, password = '', files = {}): Promise<string> {
  await ask(channel.IPC_MESSAGE_SET_PROJECT_NAME, { projectName: name, isSaveAs: false })
  await writeProjectFiles({ 'latest_preview.png': `preview of ${name}`, ...files })
  await ask(channel.IPC_MESSAGE_SAVE_PROJECT, password)
  return getFile(`${name}.olz`)
}
async function makePreview(name: string): Promise<string> {
  await mkdir(getPreviewFolder(), { recursive: true })
  const file = path.join(getPreviewFolder(), name)
  await writeFile(file, name)
  return file
}
const getNames = (list: ProjectListItem[]) => list.map(({ projectInfo }) => projectInfo.projectName)
const list = (items: ProjectListItem[], events: WorkspaceEvent[]) =>
  ask(channel.IPC_MESSAGE_LOAD_PROJECT_LIST_IN_WORKSPACE, items, events)
const toEvent = (filePath: string, action: WorkspaceEvent['action'] = 'ADD') => ({ filePath, action })

beforeEach(async () => {
  folders = await createProjectFolders()
})
afterEach(() => folders.remove())

test('samples of two plug-ins may have the same name', async () => {
  const plugins = ['sun', 'moon'].map(name => path.join(folders.root, name))
  for (const plugin of plugins) {
    const file = await makeProject('Face', '', { 'latest_preview.png': path.basename(plugin) })
    await mkdir(path.join(plugin, SAMPLE_FOLDER), { recursive: true })
    await rename(file, path.join(plugin, SAMPLE_FOLDER, 'Face.olz'))
  }
  setSamplePluginFolders(() => plugins)
  const samples = await ask(channel.IPC_MESSAGE_LOAD_SAMPLE_PROJECT_LIST)
  setSamplePluginFolders(() => [])
  const pictures = samples.slice(-2).map(({ thumbnail }) => readFile(thumbnail, 'utf8'))
  expect(await Promise.all(pictures)).toEqual(['sun', 'moon'])
})

describe('the recent list', () => {
  const item = (projectPath: string, previewPath: string): RecentProjectItem => ({
    projectPath,
    previewPath,
    isStarred: 'yellow',
  })

  test('holds fifty projects, the latest first, and no preview of the others', async () => {
    const previews = await Promise.all(Array.from({ length: 52 }, (_, index) => makePreview(`${index}.png`)))
    const [first = '', second = '', last = ''] = [previews[50], previews[51], previews[49]]
    const full = previews.slice(0, 50).map((preview, index) => item(`/${index}.olz`, preview))

    const moved = await ask(channel.IPC_MESSAGE_SAVE_RECENT_LIST, full, item('/7.olz', first))
    expect(moved.map(({ projectPath }) => projectPath).slice(0, 3)).toEqual(['/7.olz', '/0.olz', '/1.olz'])
    const added = await ask(channel.IPC_MESSAGE_SAVE_RECENT_LIST, moved, item('/new.olz', second))
    expect(added).toHaveLength(50)
    expect(added.at(-1)?.projectPath).toBe('/48.olz')
    await vi.waitFor(async () => {
      const left = await readdir(getPreviewFolder())
      expect(left).toHaveLength(50)
      expect(left).not.toContain('7.png')
      expect(left).not.toContain(path.basename(last))
    })
  })

  test('keeps a starred project when fifty others have been opened since', async () => {
    const preview = await makePreview('any.png')
    const names = Array.from({ length: 50 }, (_, index) => `/${index}.olz`)
    const full = names.map(
      name => ({ ...item(name, preview), isStarred: name === '/49.olz' ? 'yellow' : 'none' }) as const,
    )
    const added = await ask(channel.IPC_MESSAGE_SAVE_RECENT_LIST, full, {
      ...item('/new.olz', preview),
      isStarred: 'none',
    })
    expect(added.map(({ projectPath }) => projectPath)).toEqual(['/new.olz', ...names.slice(0, 48), '/49.olz'])
  })

  test('keeps a project whose preview could not be captured', async () => {
    const file = await makeProject('Face', '', { 'res/drawable-nodpi/preview.png': 'first picture' })
    const [first] = await ask(channel.IPC_MESSAGE_SAVE_RECENT_LIST, [], item(file, ''))
    expect(await readFile(first?.previewPath ?? '', 'utf8')).toBe('first picture')
    expect(await ask(channel.IPC_MESSAGE_SAVE_RECENT_LIST, first ? [first] : [], item(file, ''))).toEqual([first])
    expect(await readFile(first?.previewPath ?? '', 'utf8')).toBe('first picture')
  })

  test('keeps the new picture of a project, but not that of a protected one', async () => {
    const first = { 'res/drawable-nodpi/preview.png': 'first picture' }
    const files = [await makeProject('Face', '', first), await makeProject('Secret', 'moon', first)]
    const taken = `${getTempProjectPath()}.1.png`
    await writeFile(taken, 'new picture')
    const texts = []
    for (const file of files) {
      const [entry] = await ask(channel.IPC_MESSAGE_SAVE_RECENT_LIST, [], item(file, taken))
      expect(path.dirname(entry?.previewPath ?? '')).toBe(getPreviewFolder())
      texts.push(await readFile(entry?.previewPath ?? '', 'utf8'))
    }
    expect(texts).toEqual(['new picture', 'first picture'])
  })

  test('drops only what is gone, and finds lost previews again', async () => {
    const lost = path.join(getPreviewFolder(), 'lost.png')
    const entries = [
      item(await makeProject('Face'), lost),
      item(getFile('Gone.olz'), await makePreview('gone.png')),
      item(await makeProject('Secret', 'moon'), lost),
      item(await makeProject('Twin'), await makePreview('twin.png')),
      item(await makeProject('Plain'), 'data:image/png;base64,'),
      item(await makeProject('Unseen'), path.join(getFile('Plain.olz'), 'no room.png')),
      item(path.join(folders.root, 'a share that is not connected', 'Face.olz'), lost),
    ]
    await copyFile(getFile('Twin.olz'), getFile('TWIN.olz'))
    await makePreview('1.png') // of a package that an earlier run has built
    const taken = path.basename(await makePreview(`${Date.now()}.png`))
    const stored = [null as unknown as RecentProjectItem, ...entries]
    const { projectList, recentList } = await ask(channel.IPC_MESSAGE_LOAD_PROJECT_LIST, stored)
    expect(recentList).toEqual(entries.filter(entry => entry !== entries[1]))
    const twin = entries[3]?.previewPath ?? ''
    expect(projectList.map(({ thumbnail }) => thumbnail)).toEqual([lost, '', twin, 'data:image/png;base64,'])
    expect(await readFile(lost, 'utf8')).toBe('preview of Face')
    await vi.waitFor(async () => expect(await readdir(getPreviewFolder())).toEqual([taken, 'lost.png', 'twin.png']))
  })
})

describe('the workspace list', () => {
  test('shows three projects that arrive at once, each with its own preview', async () => {
    const names = ['One', 'Two', 'Three']
    const events = []
    const stopClock = (name: string) => utimes(getFile(`${name}.olz`), 1, 1)
    for (const name of names) {
      events.push(toEvent(await makeProject(name)))
      await stopClock(name)
    }
    const items = await list([], [...events, ...events])
    expect(getNames(items).sort()).toEqual([...names].sort())
    for (const { thumbnail, projectInfo } of items) {
      expect(await readFile(thumbnail, 'utf8')).toBe(`preview of ${projectInfo.projectName}`)
    }

    // Saved by a colleague, in the same millisecond.
    await makeProject('Three', '', { 'latest_preview.png': 'another preview.' })
    await stopClock('Three')
    const changed = await list(items, [...events, ...events])
    const pictures = changed.map(({ thumbnail }) => readFile(thumbnail, 'utf8'))
    expect(await Promise.all(pictures)).toEqual(
      changed.map(({ projectInfo: { projectName } }) =>
        projectName === 'Three' ? 'another preview.' : `preview of ${projectName}`,
      ),
    )
    expect(await list(changed, events)).toEqual(changed)

    await rm(getFile('One.olz'))
    await rename(getFile('Two.olz'), getFile('two.olz'))
    const renamed = await list(items, [toEvent(getFile('Two.olz'), 'REMOVE'), toEvent(getFile('two.olz'))])
    expect(getNames(renamed)).toEqual(['Three', 'two'])

    // Two projects, wherever the disk tells letter case apart.
    await copyFile(getFile('two.olz'), getFile('TWO.olz'))
    const twins = await list(renamed, [toEvent(getFile('TWO.olz'))])
    expect(getNames(await list(twins, []))).toEqual(['Three', 'two', 'TWO'])
  })

  test('passes over what is no project of the workspace', async () => {
    const file = await makeProject('Face')
    await copyFile(file, getFile('Face.olz.bak'))
    await copyFile(file, getFile('1.2.olz'))
    await copyFile(file, path.join(folders.root, 'Elsewhere.olz'))
    await writeFile(getFile('Text.olz'), 'a text that is long enough')
    await writeFile(getFile('Short.olz'), '')
    await mkdir(getFile('Folder.olz'))
    const entries = ['Face.olz.bak', '1.2.olz', '../Elsewhere.olz', 'Text.olz', 'Short.olz', 'Folder.olz', 'Gone.olz']
    expect(
      await list(
        [],
        entries.map(entry => toEvent(getFile(entry))),
      ),
    ).toEqual([])
  })

  test('stays as it is while the workspace is away', async () => {
    const items = await list([], [toEvent(await makeProject('Face'))])
    await rename(folders.workspace, `${folders.workspace} moved`)
    expect(await list(items, [])).toEqual(items)
  })

  test('has its previews again after a look at another workspace', async () => {
    const event = toEvent(await makeProject('Face'))
    const items = await list([], [event])
    for (const workspacePath of [folders.root, folders.workspace]) {
      await ask(channel.IPC_MESSAGE_SET_WORKSPACE_PATH, { workspacePath })
    }
    const [{ thumbnail } = { thumbnail: '' }] = await list(items, [event])
    expect(await readFile(thumbnail, 'utf8')).toBe('preview of Face')
  })

  test('hears of all files at first, then of each change', async () => {
    await makeProject('One')
    await makeProject('Two')
    await writeFile(getFile('notes.txt'), '')
    const getEvents = () => pushes.splice(0).map(({ args }) => args[0] as WorkspaceEvent[])
    const received: WorkspaceEvent[][] = []
    const waitFor = (count: number) =>
      vi.waitFor(() => expect(received.push(...getEvents()), JSON.stringify(received)).toBe(count))
    expect(await ask(channel.IPC_MESSAGE_SET_WATCHER)).toBe('Watcher-set')
    await ask(channel.IPC_MESSAGE_SET_WATCHER) // takes the place of the first
    await waitFor(1)
    expect(received[0]?.map(({ filePath }) => path.basename(filePath)).sort()).toEqual(['One.olz', 'Two.olz'])

    await makeProject('One')
    await waitFor(2)
    await rm(getFile('Two.olz'))
    await waitFor(3)
    expect(received.slice(1)).toEqual([[toEvent(getFile('One.olz'))], [toEvent(getFile('Two.olz'), 'REMOVE')]])
    expect(await ask(channel.IPC_MESSAGE_UNSET_WATCHER)).toBe('Watcher-unset')
  })

  test('hears of files in a workspace that is made later', async () => {
    const face = path.join(folders.root, 'Face.olz')
    await rename(await makeProject('Face'), face)
    await rm(folders.workspace, { recursive: true })
    await ask(channel.IPC_MESSAGE_SET_WATCHER)
    await vi.waitFor(() => expect(pushes.splice(0).map(({ args }) => args[0])).toEqual([[]]))
    await mkdir(folders.workspace)
    await copyFile(face, getFile('Face.olz'))
    await vi.waitFor(() => expect(pushes.flatMap(({ args }) => args[0])).toContainEqual(toEvent(getFile('Face.olz'))))
    await ask(channel.IPC_MESSAGE_UNSET_WATCHER)
  })
})

test('projects are sorted by name and by date, and filtered by kind', async () => {
  const usedPlugin = JSON.stringify({ plugins: [], hints: { TYPE: 'Clock' } })
  const events = [
    toEvent(await makeProject('banana', '', { '.usedPlugin': usedPlugin })),
    toEvent(await makeProject('Apple')),
    toEvent(await makeProject('cherry', 'moon')),
  ]
  await utimes(getFile('banana.olz'), 0, 2_000_000_000)
  await utimes(getFile('Apple.olz'), 0, 0)
  const items = await list([], events)
  const sort = async (...order: [ProjectSortKey, ProjectSortOrder]) =>
    getNames(await ask(channel.IPC_MESSAGE_SORT_PROJECT_LIST, items, ...order))
  expect(await sort('name', 'ascending')).toEqual(['Apple', 'banana', 'cherry'])
  expect(await sort('last opened', 'ascending')).toEqual(['banana', 'cherry', 'Apple'])
  await makeProject('banana', '', { '.usedPlugin': usedPlugin })
  expect(await sort('date created', 'ascending')).toEqual(['cherry', 'Apple', 'banana'])
  await rm(getFile('cherry.olz'))
  expect(await sort('date modified', 'descending')).toEqual(['Apple', 'banana'])

  const filter = async (kind: string) =>
    getNames(await ask(channel.IPC_MESSAGE_FILTER_PROJECT_LIST_BY_PLUGIN, items, kind)).sort()
  expect(await filter('Clock')).toEqual(['banana'])
  expect(await filter('WatchFace')).toEqual(['Apple', 'cherry'])
})

test('each project is described, whatever its record of plug-ins holds', async () => {
  const records = { Clock: '{"plugins":[{"name":"clockface"}]}', Damaged: '{"plugins":[null]}', Odd: '{}', Plain: '' }
  const projects = []
  for (const [projectName, usedPlugin] of Object.entries(records)) {
    await makeProject(projectName, '', { '.usedPlugin': usedPlugin })
    projects.push({ projectName, projectDir: folders.workspace, isEncrypted: false })
  }
  const details = await ask('project:details', projects, 'last opened')
  expect(details.map(({ data, usedPlugins }) => [data, usedPlugins])).toEqual([
    ['just now', ['clockface']],
    ['just now', undefined],
    ['just now', undefined],
    ['just now', undefined],
  ])
})

test('where a disk keeps no time of creation, a project is as old as its last change', async () => {
  await mkdir(getUserDataFolder(), { recursive: true })
  await writeFile(path.join(getUserDataFolder(), 'creationTimes.json'), 'null') // what was noted is damaged
  const getCreationTime = await readCreationTimes()
  expect([0, 3].map(birthtimeMs => getCreationTime({ ino: 7, birthtimeMs, mtimeMs: 5 } as Stats))).toEqual([5, 3])
})

test('sizes and ages read well', () => {
  const sizes = [0, 999, 1000, 999_960, 43_210_000, 5e12].map(describeSize)
  expect(sizes).toEqual(['0 B', '999 B', '1 kB', '1 MB', '43.2 MB', '5000 GB'])
  expect([-5, 5, 90, 7200, 86_400 * 800].map(seconds => describeAge(seconds * 1000))).toEqual([
    'just now',
    'just now',
    '1 minute ago',
    '2 hours ago',
    '2 years ago',
  ])
})
