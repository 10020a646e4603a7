import { stat } from 'node:fs/promises'
import { getFileVersion } from '../utils/fileVersion'

/** Names a file for a cache; another content gives another name. */
export async function getVersionKey(file: string): Promise<string> {
  return `${file}?${getFileVersion(await stat(file))}`
}
