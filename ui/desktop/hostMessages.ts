import { IPC_MESSAGE_GET_PACKAGE_PREFIX } from '../../share/constant/ipcMessages'
import type { AsyncRequests, HostPushes, Message, SyncRequests } from '../../share/types/hostRequests'
import { invoke, on, sendSync } from './channel'

/** Nothing comes back without a host, and where the host failed. */
type Answer<Request extends Message> = ReturnType<Request> | undefined

/** Stops the whole page until the host has answered. */
export function ipcSendSync<Channel extends keyof SyncRequests>(
  channel: Channel,
  ...args: Parameters<SyncRequests[Channel]>
): Answer<SyncRequests[Channel]> {
  return sendSync(channel, ...args) as Answer<SyncRequests[Channel]>
}

/** Fails with the host's failure. */
export function ipcInvoke<Channel extends keyof AsyncRequests>(
  channel: Channel,
  ...args: Parameters<AsyncRequests[Channel]>
): Promise<Answer<AsyncRequests[Channel]>> {
  return invoke(channel, ...args) as Promise<Answer<AsyncRequests[Channel]>>
}

/** Gives the function that ends it. */
export function onHostPush<Channel extends keyof HostPushes>(
  channel: Channel,
  listener: (...args: Parameters<HostPushes[Channel]>) => void,
): () => void {
  return on(channel, listener as (...args: never[]) => void)
}

let packagePrefix: string | undefined

/** Starts the name of every new package. Asked for once, because each question stops the page. */
export function getPackagePrefix(): string | undefined {
  packagePrefix ??= ipcSendSync(IPC_MESSAGE_GET_PACKAGE_PREFIX)
  return packagePrefix
}
