import { call } from 'redux-saga/effects'
import type { IPC_MESSAGE_COPY_FILES, IPC_MESSAGE_COPY_MULTIMEDIA_FILES } from '../../../share/constant/ipcMessages'
import type { CopySource } from '../../../share/types/media'
import { runSomeAtOnce } from '../../../share/util/someAtOnce'
import { isDefined } from '../../../share/util/values'
import type { ImportRequest } from '../../model/creation/importRequests'
import { refineResourceID } from '../../model/identifiers'
import { askHost, type Flow } from '../effects'

type CopyChannel = typeof IPC_MESSAGE_COPY_FILES | typeof IPC_MESSAGE_COPY_MULTIMEDIA_FILES
/** With the address of the copy. */
export type Copied<File> = File & { address: string }

export type ImportSource = CopySource & { request: ImportRequest }
/** Each copy gets a name that no other file has. */
export const toSource = (request: ImportRequest): ImportSource => ({
  name: refineResourceID(request.resourceId),
  path: request.srcFile,
  request,
})

/** Copies the files into the project. Those that can't be used are left out. */
export function* copyFiles<File extends CopySource>(
  channel: CopyChannel,
  files: readonly File[],
): Flow<Copied<File>[]> {
  const sources = Object.fromEntries(files.map(({ name, path }, index) => [index, { name, path }]))
  const addresses = (yield* askHost(channel, sources)) ?? {}
  return files.flatMap((file, index) => {
    const address = addresses[index]
    return address ? { ...file, address } : []
  })
}

/** Reads a few at a time and keeps their order. Those that can't be read are left out. */
export function* readFiles<File, Content>(
  files: readonly File[],
  read: (file: File) => Promise<Content>,
): Flow<Content[]> {
  const contents: Content[] = []
  const readOne = async ([index, file]: [number, File]) => {
    try {
      contents[index] = await read(file)
    } catch (error) {
      console.error(error)
    }
  }
  yield call(() => runSomeAtOnce(files.entries(), readOne))
  return contents.filter(isDefined)
}
