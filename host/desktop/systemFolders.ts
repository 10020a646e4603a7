import { homedir } from 'node:os'
import path from 'node:path'
import { Environment } from '../../share/constant/environment'

/** Where applications of this system keep their data. */
export function getApplicationDataFolder(): string {
  if (process.platform === 'darwin') return path.join(homedir(), 'Library', 'Application Support')
  if (process.platform === 'win32') return process.env.APPDATA || path.join(homedir(), 'AppData', 'Roaming')
  return process.env.XDG_CONFIG_HOME || path.join(homedir(), '.config')
}

/** Holds what this application keeps between its runs: logs, plug-ins, previews, the browser's profile. */
export function getUserDataFolder(): string {
  return path.join(getApplicationDataFolder(), Environment.packageName)
}
