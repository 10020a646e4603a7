import * as channel from '../share/constant/ipcMessages'
import type { ConnectedDevice } from '../share/types/device'
import { provideHost, pushFromHost } from '../ui/desktop/hostMessages'
import { AddIPAddressDialog } from '../ui/dialogs/devices/AddIPAddressDialog'
import { ConnectedDeviceDialog } from '../ui/dialogs/devices/ConnectedDeviceDialog'
import { RunOnDeviceResultDialog } from '../ui/dialogs/devices/RunOnDeviceResultDialog'
import { setRunOnDeviceResultMessage } from '../ui/store/editor/editor'
import { setIPAddressInfo } from '../ui/store/persistence'
import { WithFace } from './page/WithFace'

const device = (name: string | undefined, rest: Partial<ConnectedDevice> = {}): ConnectedDevice => ({
  id: name ?? '4A0F21C7',
  name,
  type: 'watch',
  version: '34',
  exposable: true,
  ...rest,
})
const DEVICES = [
  device('Tern 44 mm'),
  device('Heron 9', { type: 'mobile' }),
  device('Heron Tab 11 of the harbour museum, second floor, east wing', { type: 'tablet' }),
  device(undefined, { type: 'unauthorized' }),
  device('Plover Square', { isFiltered: true, filteredReason: 'Tide Tables needs a round display' }),
  device('Tern 40 mm', { version: '30' }),
  device('Curlew', { version: undefined, type: '' }),
]

const onClose = () => {}
function showList(devices: ConnectedDevice[], lacksAdb = false) {
  provideHost({ [channel.IPC_MESSAGE_SEARCH_DEVICES]: () => devices, 'rod:lacks-adb': () => lacksAdb })
  return (
    <WithFace face="rectangles">
      <ConnectedDeviceDialog options={undefined} onClose={onClose} />
    </WithFace>
  )
}
export const Unequal = () => showList(DEVICES)
export const None = () => showList([])
export const WithoutAdb = () => showList([], true)
export const Fifty = () => showList(Array.from({ length: 50 }, (_, index) => device(`Watch ${index}`)))
export const Unreachable = () => {
  setTimeout(() => pushFromHost(channel.IPC_MESSAGE_SEND_CONNECTION_FAILURE, { ip: '192.168.0.24' }), 500)
  return showList(DEVICES)
}

export const Address = () => (
  <WithFace prepare={({ dispatch }) => dispatch(setIPAddressInfo({ ip: '192.168.24' }))}>
    <AddIPAddressDialog onClose={onClose} />
  </WithFace>
)

const showResult = (text: string) => (
  <WithFace prepare={({ dispatch }) => dispatch(setRunOnDeviceResultMessage(text))}>
    <RunOnDeviceResultDialog options={undefined} onClose={onClose} />
  </WithFace>
)
export const Launched = () => showResult('Launch Complete')
export const Failed = () => showResult('Build fail:\nThe picture "moon_disc.png" is missing')
