import { call, put } from 'redux-saga/effects'
import type { IPC_MESSAGE_COPY_FILES, IPC_MESSAGE_COPY_MULTIMEDIA_FILES } from '../../../share/constant/ipcMessages'
import type { CopySource } from '../../../share/types/media'
import { getFileName } from '../../../share/util/fileTypes'
import { isDefined } from '../../../share/util/lists'
import { runSomeAtOnce } from '../../../share/util/someAtOnce'
import type { ImportRequest } from '../../model/creation/importRequests'
import { refineResourceID } from '../../model/identifiers'
import { openDialog } from '../../store/dialogs'
import { askHost, type Flow } from '../effects'
import { UNWRITTEN_MSG } from '../project/writeDocument'

type CopyChannel = typeof IPC_MESSAGE_COPY_FILES | typeof IPC_MESSAGE_COPY_MULTIMEDIA_FILES
/** Files that the host copies at a time. */
const GROUP = 50

/** A file with the address of its copy. */
export type Copied<File> = File & { address: string }

export type ImportSource = CopySource & { request: ImportRequest }
/** Each copy gets a name that no other file has. */
export const toSource = (request: ImportRequest): ImportSource => ({
  name: refineResourceID(request.resourceId),
  path: request.srcFile,
  request,
})

/** The reason that follows the names of good files that can't be added. */
export const NO_ROOM_MSG = `The reason: ${UNWRITTEN_MSG}`

/**
 * Copies files into the project and reads the copies, in the order of the files. Some may not be copied or read; `isFull`
 * tells whether the disk was the reason.
 */
export function* importFiles<File extends CopySource, Content>(
  channel: CopyChannel,
  files: readonly File[],
  read: (copy: Copied<File>) => Promise<Content>,
): Flow<{ contents: Content[]; failed: File[]; isFull: boolean }> {
  let isFull = false
  const contents = new Map<string, Content>()
  const readings: Promise<void>[] = []
  for (let start = 0; start < files.length; start += GROUP) {
    const group = files.slice(start, start + GROUP)
    const sources = Object.fromEntries(group.map(({ name, path }, index) => [index, { name, path }]))
    const addresses = (yield* askHost(channel, sources)) ?? {}
    isFull ||= Object.values(addresses).includes('')
    // These copies are read while the host makes the next ones.
    readings.push(readFiles(listCopies(group, addresses), read, contents))
  }
  yield call(() => Promise.all(readings))
  return {
    contents: files.map(({ name }) => contents.get(name)).filter(isDefined),
    failed: files.filter(({ name }) => !contents.has(name)),
    isFull,
  }
}

/** Names the pictures that the designer has chosen and does not get. */
export function* warnOfFailed<File extends CopySource>(
  { failed, isFull }: { failed: readonly File[]; isFull: boolean },
  getName: (file: File) => string = ({ path }) => `"${getFileName(path)}"`,
): Flow {
  if (failed.length > 0) {
    const names = failed.map(getName).join(', ')
    const msg = `These pictures can not be added: ${names}`
    yield put(openDialog('WarningDialog', { msg: isFull ? `${msg}. ${NO_ROOM_MSG}` : msg }))
  }
}

const listCopies = <File>(files: readonly File[], addresses: Record<string, string>): Copied<File>[] =>
  files.flatMap((file, index) => {
    const address = addresses[index]
    return address ? { ...file, address } : []
  })

async function readFiles<File extends CopySource, Content>(
  files: readonly Copied<File>[],
  read: (file: Copied<File>) => Promise<Content>,
  contents: Map<string, Content>,
): Promise<void> {
  await runSomeAtOnce(files, async file => {
    try {
      contents.set(file.name, await read(file))
    } catch (error) {
      console.error(error)
    }
  })
}
