import { useEffect } from 'react'
import { IPC_MESSAGE_GET_CURRENT_AAB_BUILD_DATA } from '../../../share/constant/ipcMessages'
import { ipcSendSync } from '../../desktop/hostMessages'
import { executeSerial } from '../../flow/plugins/extensions'
import type { DialogProps } from '../../store/dialogs'
import { useAppSelector } from '../../store/hooks'
import { getRunOnDeviceResult } from '../../store/select/editor'
import { NoticeDialog } from '../message/MessageDialog'

/** How a run on a device has ended. Plug-ins hear of it, too. */
export function RunOnDeviceResultDialog({ onClose }: DialogProps<'RunOnDeviceResultDialog'>) {
  const msg = useAppSelector(getRunOnDeviceResult)
  useEffect(() => {
    executeSerial('onRunOnDeviceFinished', ipcSendSync(IPC_MESSAGE_GET_CURRENT_AAB_BUILD_DATA))?.catch(error =>
      console.error('a plug-in failed at "onRunOnDeviceFinished":', error),
    )
  }, [])
  return (
    <NoticeDialog
      options={{ msg, icon: msg === 'Launch Complete' ? 'Complete' : 'Warning', size: 'small' }}
      onClose={onClose}
    />
  )
}
