import { execFileSync } from 'node:child_process'
import { randomBytes } from 'node:crypto'
import { copyFile, mkdir, readdir, rm } from 'node:fs/promises'
import path from 'node:path'
import { connectPage, createProjectFolders, writeProjectFiles } from '../host/project/projectFixture'
import { getTempProjectPath } from '../host/project/projectPaths'
import * as channel from '../share/constant/ipcMessages'
import { describeTimes } from './measure'

const ROUNDS = 15
const IMAGES = 60
const SIZE = 43e6
const PROJECTS = 300

/** Saving and opening a large project beside the system's zip and unzip, and listing a full workspace. */
export default async function measureProjects(report: (line: string) => void): Promise<void> {
  const folders = await createProjectFolders()
  const lines: string[] = []
  const { log: print, info, error } = console
  console.log = console.info = console.error = () => {} // what the host logs
  try {
    await measureArchives(folders, line => lines.push(line))
    await measureList(folders.workspace, line => lines.push(line))
  } finally {
    Object.assign(console, { log: print, info, error })
    await folders.remove()
  }
  lines.forEach(report)
}

type Folders = Awaited<ReturnType<typeof createProjectFolders>>
const { ask } = connectPage()

async function measureArchives({ root, workspace }: Folders, report: (line: string) => void): Promise<void> {
  await ask(channel.IPC_MESSAGE_SET_PROJECT_NAME, { projectName: 'Large', isSaveAs: false })
  const images = Array.from({ length: IMAGES }, (_, index) => [
    `res/drawable-nodpi/${index}.png`,
    randomBytes(SIZE / IMAGES),
  ])
  await writeProjectFiles({ ...Object.fromEntries(images), 'tansyrel.json': '{}' })
  const zip = path.join(root, 'bare.zip')
  const unzipped = path.join(root, 'unzipped')
  const times = { save: [], zip: [], open: [], unzip: [] } as Record<string, number[]>
  const pauses: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    const stop = watchPauses()
    times.save?.push(await measureOnce(() => ask(channel.IPC_MESSAGE_SAVE_PROJECT, '')))
    pauses.push(stop())
    const packed = { cwd: getTempProjectPath() }
    times.zip?.push(
      await measureOnce(() => {
        execFileSync('zip', ['-0', '-q', '-r', zip, '.'], packed)
        execFileSync('sync', [zip])
      }),
    )
    await ask(channel.IPC_MESSAGE_SET_PROJECT_NAME, { projectName: 'Large', isSaveAs: false })
    const stopAgain = watchPauses()
    const reference = { dirPath: workspace, projectName: 'Large' }
    times.open?.push(await measureOnce(() => ask(channel.IPC_MESSAGE_LOAD_PROJECT_FROM_WORKSPACE, reference)))
    pauses.push(stopAgain())
    times.unzip?.push(await measureOnce(() => execFileSync('unzip', ['-q', zip, '-d', unzipped])))
    await Promise.all([rm(zip), rm(unzipped, { recursive: true })])
  }
  for (const [name, all] of Object.entries(times)) {
    report(`${name.padEnd(7)} ${describeTimes(all)}`)
  }
  const ratio = (one = times.save, other = times.zip) => (getMedian(one) / getMedian(other)).toFixed(2)
  report(`save to zip ${ratio()}, open to unzip ${ratio(times.open, times.unzip)} (at most 2)`)
  report(`longest pause of the host in each of them (at most 20): ${describeTimes(pauses)}`)
}

async function measureList(workspace: string, report: (line: string) => void): Promise<void> {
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
    lists.push(await measureOnce(() => ask(channel.IPC_MESSAGE_LOAD_PROJECT_LIST_IN_WORKSPACE, [], events)))
    copies.push(await measureOnce(() => readdir(workspace).then(names => Promise.all(names.map(copyPreview)))))
  }
  report(`a workspace of ${PROJECTS} projects  ${describeTimes(lists)}`)
  report(`bare: copies of as many previews ${describeTimes(copies)}`)

  function copyPreview(_name: string, index: number): Promise<void> {
    return copyFile(path.join(getTempProjectPath(), 'latest_preview.png'), path.join(previews, String(index)))
  }
}

async function measureOnce(run: () => unknown): Promise<number> {
  const start = performance.now()
  await run()
  return performance.now() - start
}

/** The returned function gives the longest time in which the host could not have answered, in milliseconds. */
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

const getMedian = (times: number[] = []) => times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)] ?? 0
