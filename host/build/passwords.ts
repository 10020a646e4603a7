import { mkdtemp, writeFile } from 'node:fs/promises'
import os from 'node:os'
import path from 'node:path'
import type { KeyStoreAccess } from '../../share/types/build'
import { removeFolder } from '../utils/fileSystem'

// Everybody on a machine can read the arguments of a running tool, but not its environment.
export const STORE_PASSWORD = 'BUILD_STORE_PASSWORD'
export const KEY_PASSWORD = 'BUILD_KEY_PASSWORD'

export function getPasswordEnvironment(access: KeyStoreAccess): NodeJS.ProcessEnv {
  const { buildKeyStorePassword, buildKeyPassword } = access
  return { ...process.env, [STORE_PASSWORD]: buildKeyStorePassword, [KEY_PASSWORD]: buildKeyPassword }
}

/**
 * Hands the passwords to a tool that reads no environment, in files that only their owner can read. They last as long
 * as the work, but a crash leaves them behind, so this is for the key of debug packages alone.
 */
export async function withPasswordFiles<Result>(
  { buildKeyStorePassword, buildKeyPassword }: KeyStoreAccess,
  work: (storeFile: string, keyFile: string) => Promise<Result>,
): Promise<Result> {
  const folder = await mkdtemp(path.join(os.tmpdir(), 'build-'))
  const [storeFile, keyFile] = [path.join(folder, 'store'), path.join(folder, 'key')]
  try {
    // The tool reads a line, which an empty password would not be by itself.
    await writeFile(storeFile, `${buildKeyStorePassword}\n`, { mode: 0o600 })
    await writeFile(keyFile, `${buildKeyPassword}\n`, { mode: 0o600 })
    return await work(storeFile, keyFile)
  } finally {
    await removeFolder(folder)
  }
}
