import { spawnSync } from 'node:child_process'
import { accessSync, constants, mkdirSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { getUserDataFolder } from '../utils/systemFolders'

/** Prepares the environment of this process, which the browser, the system's dialogs and the tools take over. */
export function prepareEnvironment(): void {
  ensureTemporaryFolder()
  ensureLanguage()
}

/**
 * After a change of users the temporary folder may belong to somebody else. The application then has one of its own.
 */
function ensureTemporaryFolder(): void {
  try {
    accessSync(os.tmpdir(), constants.W_OK)
  } catch {
    const folder = path.join(getUserDataFolder(), 'temp')
    mkdirSync(folder, { recursive: true })
    process.env.TMPDIR = folder
  }
}

/**
 * Without a language that is installed these programs take paths for ASCII, and the page hangs where the home folder is
 * that of "Müller".
 */
function ensureLanguage(): void {
  if (process.platform === 'linux' && !hasLanguage()) {
    process.env.LC_ALL = 'C.UTF-8'
  }
}

function hasLanguage(): boolean {
  const { LC_ALL, LC_CTYPE, LANG } = process.env
  if (['', 'C', 'POSIX'].includes(LC_ALL || LC_CTYPE || LANG || '')) {
    return false
  }
  // Containers often name a language that is missing there. The system then falls back to ASCII.
  return !spawnSync('locale', ['charmap'], { encoding: 'utf8' }).stdout?.startsWith('ANSI')
}
