import type * as channel from '../../constant/ipcMessages'
import type { Either } from '../../util/either'
import type { ConnectedDevice, DeviceIPInfo, RunOnDeviceRequest } from '../device'
import type { ProfileType } from '../projectDocument'

export type RodRequests = {
  sync: {
    /** Starts to follow the devices that come and go. */
    [channel.IPC_MESSAGE_RUN_ON_PROJECT]: () => ConnectedDevice[]
    /** Gives the list as it was before the search; the new one follows as a push. */
    [channel.IPC_MESSAGE_SEARCH_DEVICES]: () => ConnectedDevice[]
    /** Without this program no device is ever found. */
    'rod:lacks-adb': () => boolean
    [channel.IPC_MESSAGE_GET_PROCESSING_STATE]: () => boolean
    [channel.IPC_MESSAGE_GET_PROCESSING_RESULT]: () => string
    /** Answers before the run has begun. */
    [channel.IPC_MESSAGE_SELECT_DEVICE]: (request: RunOnDeviceRequest) => 'success' | 'canceled'
    [channel.IPC_MESSAGE_CONNECT_DEVICE_IP]: (info: DeviceIPInfo) => true
    /** Opens an address relative to the page's own files. */
    [channel.IPC_MESSAGE_SHOW_NEW_WINDOW]: (page: { url: string; width?: number; height?: number }) => true
    [channel.IPC_MESSAGE_GET_CURRENT_AAB_BUILD_DATA]: () => { packageName?: string }
  }
  async: {
    [channel.IPC_MESSAGE_START_MEMORY_FOOT_PRINT]: (
      request: RunOnDeviceRequest,
    ) => Either<{ javaPath: string; buildPath: string }>
    [channel.IPC_MESSAGE_END_MEMORY_FOOT_PRINT]: (buildPath: string) => Either<true>
    [channel.IPC_MESSAGE_SET_PROFILE]: (profile: ProfileType) => true
    [channel.IPC_MESSAGE_CANCEL_RUN_ON_PROJECT]: () => true
  }
  push: {
    [channel.IPC_MESSAGE_UPDATE_DEVICE_LIST]: (devices: ConnectedDevice[]) => void
    [channel.IPC_MESSAGE_SEND_CONNECTION_FAILURE]: (info: DeviceIPInfo) => void
  }
}

/** Requests of plug-ins. The first argument is the device's id. */
export type AdbRequests = {
  async: {
    [channel.IPC_MESSAGE_ADB_INSTALL]: (id: string, apkPath: string) => unknown
    [channel.IPC_MESSAGE_ADB_UNINSTALL]: (id: string, packageName: string) => unknown
    [channel.IPC_MESSAGE_ADB_PUSH]: (id: string, localPath: string, devicePath: string) => void
    /** Copies a file of the device to the same path here. The answer comes before all of the file has arrived. */
    [channel.IPC_MESSAGE_ADB_PULL]: (id: string, path: string) => void
    [channel.IPC_MESSAGE_ADB_SEND_KEY_EVENT]: (id: string, keyCode: number | string) => void
    [channel.IPC_MESSAGE_ADB_SEND_INTENT]: (
      id: string,
      action: string,
      packageName: string,
      extras?: string[],
    ) => string
    [channel.IPC_MESSAGE_ADB_SHELL]: (id: string, command: string | string[]) => string
  }
}
