import { log } from './log'

/** The digits between the major and the minor number in the file versions that version 1 writes. */
export const PREFIX = 12

/** The version of the project files that an application writes: 1.120807 for 1.8.7. */
export function getProjectFileVersion(applicationVersion: string): string {
  const suffix = applicationVersion.search(/[+-]/)
  const [major = '', minor = '', patch = ''] = (
    suffix > 0 ? applicationVersion.slice(0, suffix) : applicationVersion
  ).split('.')
  const prefix = Number(major) === 1 ? PREFIX : ''
  return `${major}.${prefix}${minor.padStart(2, '0')}${patch.padStart(2, '0')}`
}

/** Whether an application opens a project, both given as file versions. The patch number doesn't matter. */
export function isCompatibleVersion(application: string, project: string): boolean {
  const [ownMajor = '', ownRest = ''] = application.split('.')
  const [major = '', rest = ''] = project.split('.')
  if (major !== ownMajor) {
    return Number(major) < Number(ownMajor)
  }
  return Number(rest.slice(0, -2)) <= Number(ownRest.slice(0, -2))
}

/** The bounds of the version code that a designer may enter for a package. */
export const MIN_OLZ_APP_VERSION_CODE = 1
export const MAX_OLZ_APP_VERSION_CODE = 999999
export const MAX_ANDROID_APP_VERSION_CODE = 2100000000
export const PROFILE_WATCH_VERSION_CODE = 10000000
export const PROFILE_MOBILE_VERSION_CODE = 20000000

export function getProfileVersionCode(profile: string): number {
  return profile === 'watch' ? PROFILE_WATCH_VERSION_CODE : PROFILE_MOBILE_VERSION_CODE
}

/** The code that the package gets. Older projects hold codes above the limit, which stay as they are. */
export function getRedefinedAppVersionCode(code: number, profile: string): number {
  if (code <= MAX_OLZ_APP_VERSION_CODE) {
    return code + getProfileVersionCode(profile)
  }
  log.error(
    `versionCode[${code}] is exceeded. MAX_OLZ_APP_VERSION_CODE[${MAX_OLZ_APP_VERSION_CODE}] MAX_ANDROID_APP_VERSION_CODE[${MAX_ANDROID_APP_VERSION_CODE}]`,
  )
  return code
}
