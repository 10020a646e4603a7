import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises'
import os from 'node:os'
import path from 'node:path'
import { buffer } from 'node:stream/consumers'
import { ZipFile } from 'yazl'
import type { AsyncRequests, HostPushes, Message, SyncRequests } from '../../share/types/hostRequests'
import { ProjectData } from '../data/projectData'
import type { AppServer } from '../desktop/server'
import { AdbEventListener } from '../listener/adbListener'
import { BuildEventListener } from '../listener/buildListener'
import { DialogEventListener } from '../listener/dialogListener'
import { ProjectEventListener } from '../listener/projectListener'
import { ResourceEventListener } from '../listener/resourceListener'
import { RodEventListener } from '../listener/rodListener'
import { UtilEventListener } from '../listener/utilListener'
import { getTempProjectPath } from './projectPaths'
import { inProjectTurn } from './temporaryProject'

type Requests = SyncRequests & AsyncRequests
type Answer<Channel extends keyof Requests> = Requests[Channel] extends Message
  ? Promise<Awaited<ReturnType<Requests[Channel]>>>
  : never
type Arguments<Channel extends keyof Requests> = Requests[Channel] extends Message
  ? Parameters<Requests[Channel]>
  : never

/** Folders of their own for the application's data and the workspace: for tests, benchmarks and scripts. */
export async function createProjectFolders() {
  const root = await mkdtemp(path.join(os.tmpdir(), 'projects-'))
  const workspace = path.join(root, 'workspace')
  await mkdir(workspace)
  // Each system looks for the data folder in one of these.
  for (const name of ['XDG_CONFIG_HOME', 'APPDATA', 'HOME']) {
    process.env[name] = path.join(root, 'data')
  }
  ProjectData.setWorkspacePath(workspace)
  ProjectData.setSaveLocation(workspace)
  ProjectData.setProjectName('')
  ProjectData.setRandomProjectName('')
  // A request that nobody waits for any more can still write, and a new project would bring the folders back.
  const remove = async () => {
    await inProjectTurn(() => {})
    await rm(root, { recursive: true, force: true, maxRetries: 20, retryDelay: 50 })
  }
  return { root, workspace, remove }
}

/** The page's side of the messages about projects, their resources, packages and devices, without a page. */
export function connectPage() {
  const handlers = new Map<string, Message>()
  const pushes: { channel: keyof HostPushes; args: unknown[] }[] = []
  const add = (channel: string, handler: Message) => void handlers.set(channel, handler)
  const push = (channel: keyof HostPushes, ...args: unknown[]) => void pushes.push({ channel, args })
  const server = { onSync: add, onAsync: add, push } as unknown as AppServer
  const projects = [ProjectEventListener, UtilEventListener, DialogEventListener, ResourceEventListener]
  for (const listener of [...projects, BuildEventListener, RodEventListener, AdbEventListener]) {
    listener.addIpcEventListener?.(server)
  }
  const ask = async <Channel extends keyof Requests>(channel: Channel, ...args: Arguments<Channel>) =>
    (await handlers.get(channel)?.(...args)) as Awaited<Answer<Channel>>
  return { ask, pushes, answers: Object.fromEntries(handlers) }
}

/** Writes files of the temporary project, which are given by their paths. */
export async function writeProjectFiles(files: Record<string, string | Uint8Array>): Promise<void> {
  for (const [name, content] of Object.entries(files)) {
    const file = path.join(getTempProjectPath(), name)
    await mkdir(path.dirname(file), { recursive: true })
    await writeFile(file, content)
  }
}

/** A plain archive, as the earlier designer's projects are. */
export function packFiles(files: Record<string, string | Buffer>): Promise<Buffer> {
  const archive = new ZipFile()
  for (const [name, content] of Object.entries(files)) {
    archive.addBuffer(Buffer.from(content), name)
  }
  archive.end()
  return buffer(archive.outputStream)
}
