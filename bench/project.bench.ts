import { execFileSync } from 'node:child_process'
import { randomBytes } from 'node:crypto'
import { copyFile, mkdir, readdir, rm } from 'node:fs/promises'
import path from 'node:path'
import { connectPage, createProjectFolders, writeProjectFiles } from '../host/project/projectFixture'
import { getTempProjectPath } from '../host/project/projectPaths'
import * as channel from '../share/constant/ipcMessages'
import { type Report, timeOf } from './measure'

const ROUNDS = 3
const IMAGES = 60
const SIZE = 43e6
const PROJECTS = 300

/** Saving and opening a large project beside the system's zip and unzip, and listing a full workspace. */
export default async function measureProjects(report: Report): Promise<void> {
  const folders = await createProjectFolders()
  try {
    await measureArchives(folders, report)
    await measureList(folders.workspace, report)
  } finally {
    await folders.remove()
  }
}

type Folders = Awaited<ReturnType<typeof createProjectFolders>>
const { ask } = connectPage()

async function measureArchives({ root, workspace }: Folders, report: Report): Promise<void> {
  await ask(channel.IPC_MESSAGE_SET_PROJECT_NAME, { projectName: 'Large', isSaveAs: false })
  const images = Array.from({ length: IMAGES }, (_, index) => [
    `res/drawable-nodpi/${index}.png`,
    randomBytes(SIZE / IMAGES),
  ])
  await writeProjectFiles({ ...Object.fromEntries(images), 'tansyrel.json': '{}' })
  const zip = path.join(root, 'bare.zip')
  const unzipped = path.join(root, 'unzipped')
  const times = { save: [] as number[], zip: [] as number[], open: [] as number[], unzip: [] as number[] }
  const pauses: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    const stop = watchPauses()
    times.save.push(await timeOf(() => ask(channel.IPC_MESSAGE_SAVE_PROJECT, '')))
    pauses.push(stop())
    const packed = { cwd: getTempProjectPath() }
    times.zip.push(
      await timeOf(() => {
        execFileSync('zip', ['-0', '-q', '-r', zip, '.'], packed)
        execFileSync('sync', [zip])
      }),
    )
    await ask(channel.IPC_MESSAGE_SET_PROJECT_NAME, { projectName: 'Large', isSaveAs: false })
    const stopAgain = watchPauses()
    const reference = { dirPath: workspace, projectName: 'Large' }
    times.open.push(await timeOf(() => ask(channel.IPC_MESSAGE_LOAD_PROJECT_FROM_WORKSPACE, reference)))
    pauses.push(stopAgain())
    times.unzip.push(await timeOf(() => execFileSync('unzip', ['-q', zip, '-d', unzipped])))
    await Promise.all([rm(zip), rm(unzipped, { recursive: true })])
  }
  report(`zip writes ${SIZE / 1e6} MB`, times.zip)
  report('a project of that size is saved', times.save, { times: 2, of: times.zip })
  report('unzip reads them', times.unzip)
  report('a project of that size is opened', times.open, { times: 2, of: times.unzip })
  report('the longest pause of the host each time', pauses, 20)
}

async function measureList(workspace: string, report: Report): Promise<void> {
  await ask(channel.IPC_MESSAGE_SET_PROJECT_NAME, { projectName: 'Face', isSaveAs: false })
  await writeProjectFiles({ 'latest_preview.png': randomBytes(50_000), 'res/raw/large.webp': randomBytes(2e6) })
  await ask(channel.IPC_MESSAGE_SAVE_PROJECT, '')
  const source = path.join(workspace, 'Face.olz')
  const files = Array.from({ length: PROJECTS }, (_, index) => path.join(workspace, `Face ${index}.olz`))
  for (const file of files) {
    await copyFile(source, file)
  }
  const events = files.map(filePath => ({ filePath, action: 'ADD' as const }))
  const lists: number[] = []
  const copies: number[] = []
  const previews = path.join(workspace, '..', 'previews')
  await mkdir(previews)
  for (let round = 0; round < ROUNDS; round++) {
    lists.push(await timeOf(() => ask(channel.IPC_MESSAGE_LOAD_PROJECT_LIST_IN_WORKSPACE, [], events)))
    copies.push(await timeOf(() => readdir(workspace).then(names => Promise.all(names.map(copyPreview)))))
  }
  report(`${PROJECTS} previews are copied`, copies)
  report('a workspace of as many projects is listed', lists)

  function copyPreview(_name: string, index: number): Promise<void> {
    return copyFile(path.join(getTempProjectPath(), 'latest_preview.png'), path.join(previews, String(index)))
  }
}

/** Gives a function that tells the longest time in which the host could not have answered, in milliseconds. */
function watchPauses(): () => number {
  let last = performance.now()
  let longest = 0
  const timer = setInterval(() => {
    const now = performance.now()
    longest = Math.max(longest, now - last)
    last = now
  }, 1)
  return () => {
    clearInterval(timer)
    return longest
  }
}
