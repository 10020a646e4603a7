import type { ConvertedDocument } from './build'

/** Empty until the device has told what it is. */
type DeviceType = 'watch' | 'mobile' | 'tablet' | 'unauthorized' | ''

export type ConnectedDevice = {
  /** The debug bridge's serial: address and port for a device over Wi-Fi. */
  id: string
  name?: string
  type?: DeviceType
  /** The platform level. */
  version?: string
  mrVersion?: string
  exposable: boolean
  /** Set by the page, where a plug-in rules the device out. */
  isFiltered?: boolean
  filteredReason?: string
}

/** Without the optional fields the device is reached without pairing. */
export type DeviceIPInfo = { ip: string; connectionPort?: number; pairingPort?: number; pairingCode?: string }

export type RunOnDeviceRequest = ConvertedDocument & { device: ConnectedDevice; cmd: 'runOnDevice' }
