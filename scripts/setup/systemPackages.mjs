import { spawnSync } from 'node:child_process'
import { accessSync, constants } from 'node:fs'
import path from 'node:path'

export const name = 'system packages'

/** Debian's package for each program or file that the application needs; any one of a package's will do. */
const TO_RUN = [
  {
    programs: ['chromium', 'google-chrome', 'google-chrome-stable', 'chromium-browser', 'microsoft-edge'],
    package: 'chromium',
  },
  { programs: ['zenity', 'kdialog'], package: 'zenity' },
  { programs: ['xdg-open'], package: 'xdg-utils' },
]

/** The editor runs without these. */
const TO_PUBLISH = [
  { programs: ['aapt2'], package: 'aapt' },
  { programs: ['zipalign'], package: 'zipalign' },
  { programs: ['apksigner'], package: 'apksigner' },
  { programs: ['adb'], package: 'adb' },
  { programs: ['/usr/share/android-framework-res/framework-res.apk'], package: 'android-framework-res' },
  { programs: ['/usr/bin/jarsigner'], package: 'default-jdk-headless' },
]

export function isStale() {
  return isInstalled('apt-get') && getMissing([...TO_RUN, ...TO_PUBLISH]).length > 0
}

export function run() {
  const problem = install(getMissing([...TO_RUN, ...TO_PUBLISH]))
  if (!problem) return
  const missing = getMissing(TO_RUN)
  // One package that this system does not have keeps all others from being installed.
  if (missing.length > 0 && install(missing)) throw new Error(problem)
  console.warn(`${problem}\nUntil then, watch faces can be designed but not published.\n`)
}

/** Gives the reason when it fails. */
function install(packages) {
  const command = ['apt-get', 'install', '-y', '--no-install-recommends', ...packages]
  const isRoot = process.getuid() === 0
  if (!isRoot && spawnSync('sudo', ['-n', 'true'], { stdio: 'ignore' }).status !== 0) {
    return `Some programs are missing. Please type this once:\n\n  sudo ${command.join(' ')}\n`
  }
  const asRoot = isRoot ? [] : ['sudo', '-n']
  const call = words => {
    const [program, ...rest] = [...asRoot, 'env', 'DEBIAN_FRONTEND=noninteractive', ...words]
    return spawnSync(program, rest, { stdio: ['ignore', 'ignore', 'inherit'] }).status === 0
  }
  // A fresh system does not know its packages yet.
  if (call(command) || (call(['apt-get', 'update']) && call(command))) return
  return `These packages could not be installed: ${packages.join(' ')}`
}

function getMissing(needed) {
  return needed.filter(({ programs }) => !programs.some(isInstalled)).map(missing => missing.package)
}

function isInstalled(program) {
  return (process.env.PATH ?? '').split(path.delimiter).some(folder => {
    try {
      accessSync(path.resolve(folder, program), constants.R_OK)
      return true
    } catch {
      return false
    }
  })
}
