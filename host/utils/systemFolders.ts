import { readFileSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { Environment } from '../../share/constant/environment'

/** The folder in which applications of this system keep their data. */
export function getApplicationDataFolder(): string {
  if (process.platform === 'darwin') {
    return path.join(os.homedir(), 'Library', 'Application Support')
  }
  if (process.platform === 'win32') {
    return process.env.APPDATA || path.join(os.homedir(), 'AppData', 'Roaming')
  }
  return process.env.XDG_CONFIG_HOME || path.join(os.homedir(), '.config')
}

/** Holds what this application keeps between its runs: logs, plug-ins, previews, the browser's profile. */
export function getUserDataFolder(): string {
  return path.join(getApplicationDataFolder(), Environment.packageName)
}

/** Holds the log files of both processes and what is left of a crash. */
export const getDumpFolder = () => path.join(getUserDataFolder(), 'dump')

/** A folder of the system by its name, or nothing for a name that is not known. */
export function getSystemFolder(name: string): string | undefined {
  switch (name) {
    case 'home':
      return os.homedir()
    case 'appData':
      return getApplicationDataFolder()
    case 'userData':
      return getUserDataFolder()
    case 'temp':
      return os.tmpdir()
    case 'logs':
      return getDumpFolder()
    case 'exe':
      return process.execPath
    case 'desktop':
    case 'documents':
    case 'downloads':
    case 'music':
    case 'pictures':
    case 'videos':
      return getPersonalFolder(name)
    default:
      return undefined
  }
}

const XDG_NAMES = {
  desktop: 'DESKTOP',
  documents: 'DOCUMENTS',
  downloads: 'DOWNLOAD',
  music: 'MUSIC',
  pictures: 'PICTURES',
  videos: 'VIDEOS',
}

function getPersonalFolder(name: keyof typeof XDG_NAMES): string {
  const home = os.homedir()
  // Linux lets the desktop translate these folders and lists them in this file.
  if (process.platform === 'linux') {
    try {
      const list = readFileSync(path.join(getApplicationDataFolder(), 'user-dirs.dirs'), 'utf8')
      const folder = new RegExp(`^XDG_${XDG_NAMES[name]}_DIR="(.+)"`, 'm').exec(list)?.[1]
      if (folder) {
        return folder.replace(/^\$HOME/, home)
      }
    } catch {}
  }
  const folder = name === 'videos' && process.platform === 'darwin' ? 'movies' : name
  return path.join(home, folder.charAt(0).toUpperCase() + folder.slice(1))
}
