import { IPC_MESSAGE_GET_PACKAGE_PREFIX } from '../../share/constant/ipcMessages'
import type { AsyncRequests, Eventually, HostPushes, Message, SyncRequests } from '../../share/types/hostRequests'
import { invoke, isHosted, on, receive, sendSync } from './channel'

/** Undefined without a host, and where the host failed. */
type Answer<Request extends Message> = ReturnType<Request> | undefined

/** The answers of a test or a story page in the host's place; a flow waits for an answer that is still to come. */
export type HostAnswers = Partial<Eventually<SyncRequests & AsyncRequests>>

let provided: Record<string, Message | undefined> | undefined

/** Answers the page's messages from now on. The function that comes back ends it: who answered before does so again. */
export function provideHost(answers: HostAnswers): () => void {
  const previous = provided
  provided = answers as typeof provided
  return () => {
    provided = previous
  }
}

/** Without a host every request gives nothing. */
export const hasHost = (): boolean => provided !== undefined || isHosted

/** Stops the whole page until the host has answered. */
export function ipcSendSync<Channel extends keyof SyncRequests>(
  channel: Channel,
  ...args: Parameters<SyncRequests[Channel]>
): Answer<SyncRequests[Channel]> {
  return (provided ? provided[channel]?.(...args) : sendSync(channel, ...args)) as Answer<SyncRequests[Channel]>
}

/** Fails with the host's failure. */
export async function ipcInvoke<Channel extends keyof AsyncRequests>(
  channel: Channel,
  ...args: Parameters<AsyncRequests[Channel]>
): Promise<Answer<AsyncRequests[Channel]>> {
  return (await (provided ? provided[channel]?.(...args) : invoke(channel, ...args))) as Answer<AsyncRequests[Channel]>
}

/** Gives the function that ends the listening. */
export function onHostPush<Channel extends keyof HostPushes>(
  channel: Channel,
  listener: (...args: Parameters<HostPushes[Channel]>) => void,
): () => void {
  return on(channel, listener as (...args: never[]) => void)
}

/** Sends the page a message in the host's place, for tests and story pages. */
export function pushFromHost<Channel extends keyof HostPushes>(
  channel: Channel,
  ...args: Parameters<HostPushes[Channel]>
): void {
  receive(channel, args)
}

let packagePrefix: string | undefined

/** The start of every new package's name. Asked for once, because each question stops the page. */
export function getPackagePrefix(): string | undefined {
  packagePrefix ??= ipcSendSync(IPC_MESSAGE_GET_PACKAGE_PREFIX)
  return packagePrefix
}
