import type { ConvertedDocument } from './build'

/** The kind of device, "" until the device has told it. */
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

/** The address of a device over Wi-Fi, which is paired first where the optional fields are given. */
export type DeviceIPInfo = { ip: string; connectionPort?: number; pairingPort?: number; pairingCode?: string }

export type RunOnDeviceRequest = ConvertedDocument & { device: ConnectedDevice; cmd: 'runOnDevice' }
