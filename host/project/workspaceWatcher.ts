import { readdir } from 'node:fs/promises'
import path from 'node:path'
import { type FSWatcher, watch } from 'chokidar'
import type { WorkspaceEvent } from '../../share/types/project'
import { printError } from '../../share/util/errors'
import { OLZ_EXTENSION } from '../../share/util/fileTypes'
import { ProjectData } from '../data/projectData'
import { isAnswering, whileAnswering } from '../utils/silentDisks'

type Report = (events: WorkspaceEvent[]) => void

/** Milliseconds until the next look at a folder that does not answer, or is shared with other computers. */
const PAUSE = 10_000

let watcher: FSWatcher | undefined
/** Aborted when the next request comes, so that the looks of this one end. */
let turn: AbortController | undefined
let next: NodeJS.Timeout | undefined
/** The projects in the folder, if the last look found others than the watcher knows. */
let reported: string | undefined

/** Reports the workspace's project files: first all that are there at once, the latest first, then each change. */
export function setWatcher(report: Report): void {
  unsetWatcher()
  const workspace = ProjectData.getWorkspacePath()
  turn = new AbortController()
  const { signal } = turn
  void isAnswering(workspace).then(isThere => {
    if (signal.aborted) {
      return
    }
    if (isThere) {
      watcher = watchFolder(workspace, report)
      after(() => lookAgain(workspace, report, signal))
      return
    }
    report([])
    after(() => setWatcher(report))
  })
}

function after(look: () => void): void {
  next = setTimeout(look, PAUSE)
}

/** No system reports what another computer does in a shared folder. */
async function lookAgain(workspace: string, report: Report, signal: AbortSignal): Promise<void> {
  const names = await whileAnswering(workspace, () => readdir(workspace)).catch(() => undefined)
  if (signal.aborted) {
    return
  }
  const known = watcher?.getWatched()[workspace]
  const found = names && listProjects(names)
  const missed = known && found !== listProjects(known) ? found : undefined
  // One report is enough for a name that the watcher passes over, such as a link that leads nowhere.
  const isNew = missed !== undefined && missed !== reported
  reported = missed
  if (isNew) {
    setWatcher(report)
  } else {
    after(() => lookAgain(workspace, report, signal))
  }
}

const listProjects = (names: readonly string[]) =>
  names
    .filter(name => name.endsWith(OLZ_EXTENSION))
    .sort()
    .join('\n')

function watchFolder(workspace: string, report: Report): FSWatcher {
  let waiting: WorkspaceEvent[] | undefined = []
  const add = (filePath: string, action: WorkspaceEvent['action']) => {
    if (!filePath.includes(OLZ_EXTENSION)) {
      return
    }
    if (waiting) {
      waiting.unshift({ filePath, action })
    } else {
      report([{ filePath, action }])
    }
  }
  return watch(workspace, {
    depth: 0,
    // A file that is still being copied is no project yet.
    awaitWriteFinish: { stabilityThreshold: 300, pollInterval: 100 },
  })
    .on('add', file => add(file, 'ADD'))
    .on('change', file => add(file, 'ADD'))
    .on('unlink', file => add(file, 'REMOVE'))
    .on('addDir', folder => {
      // The workspace itself has come, or is back. What is in it would go unseen.
      if (!waiting && path.relative(workspace, folder) === '') {
        setWatcher(report)
      }
    })
    .on('error', error => printError(error))
    .on('ready', () => {
      const events = waiting ?? []
      waiting = undefined
      report(events)
    })
}

export function unsetWatcher(): void {
  turn?.abort()
  clearTimeout(next)
  watcher?.close().catch(printError)
  watcher = undefined
}
