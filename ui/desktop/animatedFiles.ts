import { IPC_MESSAGE_GET_MULTIMEDIA_TYPE } from '../../share/constant/ipcMessages'
import { getExtension, getFileTypes } from '../../share/util/fileTypes'
import { getURLPath } from '../../share/util/text'
import { ipcSendSync } from './hostMessages'

const known = new Map<string, boolean>()

/** Whether the stored file has several frames. The question stops the page, so each file is asked about once. */
export function isAnimatedFile(address: string): boolean {
  const path = getURLPath(address)
  const answer = known.get(path) ?? askHost(path)
  known.set(path, answer)
  return answer
}

const askHost = (path: string): boolean =>
  getFileTypes('multimedia').includes(getExtension(path)) &&
  ipcSendSync(IPC_MESSAGE_GET_MULTIMEDIA_TYPE, path) === 'frameAnimation'
