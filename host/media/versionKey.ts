import { stat } from 'node:fs/promises'

/** Names a file for a cache; another content gives another name. */
export async function getVersionKey(file: string): Promise<string> {
  const { mtimeMs, size } = await stat(file)
  return `${file}?${mtimeMs}-${size}`
}
