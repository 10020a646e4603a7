import { call } from 'redux-saga/effects'
import type { IPC_MESSAGE_COPY_FILES, IPC_MESSAGE_COPY_MULTIMEDIA_FILES } from '../../../share/constant/ipcMessages'
import type { CopySource } from '../../../share/types/media'
import { runSomeAtOnce } from '../../../share/util/someAtOnce'
import { isDefined } from '../../../share/util/values'
import type { ImportRequest } from '../../model/creation/importRequests'
import { refineResourceID } from '../../model/identifiers'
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

/**
 * Copies files into the project and reads the copies, in the order of the files. Those that can't be copied or read are
 * left out.
 */
export function* importFiles<File extends CopySource, Content>(
  channel: CopyChannel,
  files: readonly File[],
  read: (copy: Copied<File>) => Promise<Content>,
): Flow<Content[]> {
  const contents: Promise<Content[]>[] = []
  for (let start = 0; start < files.length; start += GROUP) {
    const copies = yield* copyFiles(channel, files.slice(start, start + GROUP))
    // While the host copies the next ones.
    contents.push(readFiles(copies, read))
  }
  return (yield call(() => Promise.all(contents))).flat()
}

function* copyFiles<File extends CopySource>(channel: CopyChannel, files: readonly File[]): Flow<Copied<File>[]> {
  const sources = Object.fromEntries(files.map(({ name, path }, index) => [index, { name, path }]))
  const addresses = (yield* askHost(channel, sources)) ?? {}
  return files.flatMap((file, index) => {
    const address = addresses[index]
    return address ? { ...file, address } : []
  })
}

async function readFiles<File, Content>(
  files: readonly File[],
  read: (file: File) => Promise<Content>,
): Promise<Content[]> {
  const contents: Content[] = []
  await runSomeAtOnce(files.entries(), async ([index, file]) => {
    try {
      contents[index] = await read(file)
    } catch (error) {
      console.error(error)
    }
  })
  return contents.filter(isDefined)
}
