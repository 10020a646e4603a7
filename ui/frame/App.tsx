import { useEffect, useState } from 'react'
import * as channel from '../../share/constant/ipcMessages'
import { ipcInvoke, ipcSendSync, onHostPush } from '../desktop/hostMessages'
import { TitleBar } from './TitleBar'
import { WindowEdges } from './WindowEdges'

/** The application's root. */
export function App() {
  const [isMaximized, setMaximized] = useState(false)
  useEffect(() => onHostPush(channel.IPC_MESSAGE_IS_MAXIMIZED_EVENT, () => setMaximized(true)), [])
  useEffect(() => onHostPush(channel.IPC_MESSAGE_IS_UNMAXIMIZED_EVENT, () => setMaximized(false)), [])
  useEffect(() => onHostPush(channel.IPC_MESSAGE_REQUEST_APP_CLOSE, agreeToClose), [])
  return (
    <>
      <TitleBar title="Olzara" isMaximized={isMaximized} />
      {/* In a maximised window they would cover the corner of the close button. */}
      {!isMaximized && <WindowEdges />}
    </>
  )
}

function agreeToClose() {
  void ipcInvoke(channel.IPC_MESSAGE_ACK_REQUEST_APP_CLOSE)
  ipcSendSync(channel.IPC_MESSAGE_CONFIRM_APP_CLOSE)
}
