import { useEffect } from 'react'
import { IPC_MESSAGE_GET_CURRENT_AAB_BUILD_DATA } from '../../../share/constant/ipcMessages'
import { ipcSendSync } from '../../desktop/hostMessages'
import { askEach } from '../../flow/plugins/extensions'
import type { DialogProps } from '../../store/dialogs'
import { useAppSelector } from '../../store/hooks'
import { getRunOnDeviceResult } from '../../store/select/editor'
import { NoticeDialog } from '../message/MessageDialog'

/** The result of a run on a device. Plug-ins hear of it, too. */
export function RunOnDeviceResultDialog({ onClose }: DialogProps<'RunOnDeviceResultDialog'>) {
  const msg = useAppSelector(getRunOnDeviceResult)
  useEffect(() => {
    void askEach('onRunOnDeviceFinished', ipcSendSync(IPC_MESSAGE_GET_CURRENT_AAB_BUILD_DATA))
  }, [])
  return (
    <NoticeDialog
      options={{ msg, icon: msg === 'Launch Complete' ? 'Complete' : 'Warning', size: 'small' }}
      onClose={onClose}
    />
  )
}
