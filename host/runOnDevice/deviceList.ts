import type { ConnectedDevice } from '../../share/types/device'

/** By their identifiers, in the order in which they came. */
const devices = new Map<string, ConnectedDevice>()
let announce = (_devices: ConnectedDevice[]) => {}

/** Called with the published list after every change. */
export function setDeviceListener(listener: typeof announce): void {
  announce = listener
}

/** The devices whose names are known. One that is connected in several ways counts once. */
export function getConnectedDeviceList(): ConnectedDevice[] {
  const all = [...devices.values()]
  return all.filter(({ name }, at) => name && all.findIndex(other => other.name === name) === at)
}

type Description = Omit<ConnectedDevice, 'id' | 'exposable'>

/** The name and the properties come one by one, in any order. */
export function nameDevice(id: string, description: Description): void {
  const { name } = description
  setDevice(id, devices.has(id) ? { name } : description)
}

export function describeDevice(id: string, description: Description): void {
  const { type, version } = description
  setDevice(id, devices.has(id) ? { type, version } : description)
}

function setDevice(id: string, changes: Description): void {
  devices.set(id, { id, type: '', exposable: true, ...devices.get(id), ...changes })
  onChange()
}

export function removeDevice(id: string): void {
  const isKnown = devices.delete(id)
  console.log(`device ${id} removed`, isKnown)
  if (isKnown) {
    onChange()
  }
}

export function clearDevices(): void {
  devices.clear()
  onChange()
}

function onChange(): void {
  console.log('devices', [...devices.values()])
  announce(getConnectedDeviceList())
}
