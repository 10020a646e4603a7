import { DWF_MIN_SDK_VERSION } from '../../../share/constant/formatVersions'
import type { ConnectedDevice } from '../../../share/types/device'
import type { ProfileType } from '../../../share/types/projectDocument'

const DEVICE_UNAUTHORIZED = 'Device unauthorized'
const DEVICE_INCOMPATIBLE = 'Device incompatible'
const DEVICE_UNKNOWN_STATE = 'unknown state'

/** The reason why a device can't be chosen. */
export type Obstacle = {
  errorType: 'minSDK' | 'profile' | 'unknown'
  /** Below the device's name. */
  state: string
  /** The text that can be unfolded. */
  errorMsg?: string
}
type Project = { profile: ProfileType; minSDKVersion: number }

export const isHandheld = ({ type }: ConnectedDevice): boolean => type === 'mobile' || type === 'tablet'

/** Gives nothing for a device that can be chosen. */
export function findObstacle(device: ConnectedDevice, { profile, minSDKVersion }: Project): Obstacle | undefined {
  if (device.type === 'unauthorized') {
    return { errorType: 'unknown', state: DEVICE_UNAUTHORIZED }
  }
  if (device.isFiltered) {
    return { errorType: 'unknown', state: device.filteredReason || DEVICE_UNKNOWN_STATE }
  }
  if (profile === 'watch' && isHandheld(device)) {
    // A phone leads on to the notice that tells how to reach a watch through it.
    return undefined
  }
  if (profile === 'watch' && device.type !== 'watch') {
    return { errorType: 'profile', state: DEVICE_INCOMPATIBLE }
  }
  const level = getDeviceVersion(device)
  return level < Math.max(DWF_MIN_SDK_VERSION, minSDKVersion)
    ? { errorType: 'minSDK', state: DEVICE_INCOMPATIBLE, errorMsg: getMinSDKVersionWarning(minSDKVersion, level) }
    : undefined
}

/** A device that does not tell its level counts as one of the lowest. */
const getDeviceVersion = ({ version }: ConnectedDevice): number =>
  Number.parseInt(version ?? '', 10) || DWF_MIN_SDK_VERSION

const getMinSDKVersionWarning = (needed: number, level: number): string =>
  `Your watch face require ${needed} or higher SDK version, but this device supports up to\n\t${level}.`
