import { readFileSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { getApplicationDataFolder, getUserDataFolder } from '../desktop/systemFolders'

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
      return path.join(getUserDataFolder(), 'dump')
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
      if (folder) return folder.replace(/^\$HOME/, home)
    } catch {}
  }
  const folder = name === 'videos' && process.platform === 'darwin' ? 'movies' : name
  return path.join(home, folder.charAt(0).toUpperCase() + folder.slice(1))
}
