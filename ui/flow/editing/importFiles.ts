import { call, put } from 'redux-saga/effects'
import type { IPC_MESSAGE_COPY_FILES, IPC_MESSAGE_COPY_MULTIMEDIA_FILES } from '../../../share/constant/ipcMessages'
import type { CopySource } from '../../../share/types/media'
import { getFileName } from '../../../share/util/fileTypes'
import { runSomeAtOnce } from '../../../share/util/someAtOnce'
import { isDefined } from '../../../share/util/values'
import type { ImportRequest } from '../../model/creation/importRequests'
import { refineResourceID } from '../../model/identifiers'
import { openDialog } from '../../store/dialogs'
import { askHost, type Flow } from '../effects'

type CopyChannel = typeof IPC_MESSAGE_COPY_FILES | typeof IPC_MESSAGE_COPY_MULTIMEDIA_FILES
/** How many the host copies at a time. */
const GROUP = 50

/** With the address of the copy. */
export type Copied<File> = File & { address: string }

export type ImportSource = CopySource & { request: ImportRequest }
/** Each copy gets a name that no other file has. */
export const toSource = (request: ImportRequest): ImportSource => ({
  name: refineResourceID(request.resourceId),
  path: request.srcFile,
  request,
})

/** Copies files into the project and reads the copies, in the order of the files. Some may not be copied or read. */
export function* importFiles<File extends CopySource, Content>(
  channel: CopyChannel,
  files: readonly File[],
  read: (copy: Copied<File>) => Promise<Content>,
): Flow<{ contents: Content[]; failed: File[] }> {
  const contents = new Map<string, Content>()
  const readings: Promise<void>[] = []
  for (let start = 0; start < files.length; start += GROUP) {
    const copies = yield* copyFiles(channel, files.slice(start, start + GROUP))
    // While the host copies the next ones.
    readings.push(readFiles(copies, read, contents))
  }
  yield call(() => Promise.all(readings))
  return {
    contents: files.map(({ name }) => contents.get(name)).filter(isDefined),
    failed: files.filter(({ name }) => !contents.has(name)),
  }
}

/** What the designer has chosen and does not get. */
export function* warnOfFailed<File extends CopySource>(
  failed: readonly File[],
  getName: (file: File) => string = ({ path }) => `"${getFileName(path)}"`,
): Flow {
  if (failed.length > 0) {
    const names = failed.map(getName).join(', ')
    yield put(openDialog('WarningDialog', { msg: `These pictures can not be added: ${names}` }))
  }
}

function* copyFiles<File extends CopySource>(channel: CopyChannel, files: readonly File[]): Flow<Copied<File>[]> {
  const sources = Object.fromEntries(files.map(({ name, path }, index) => [index, { name, path }]))
  const addresses = (yield* askHost(channel, sources)) ?? {}
  return files.flatMap((file, index) => {
    const address = addresses[index]
    return address ? { ...file, address } : []
  })
}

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
