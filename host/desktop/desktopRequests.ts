import type { DesktopRequests } from '../../share/types/requests/desktop'
import type { AppServer } from './server'

type Requests = DesktopRequests['async']
type Answer<Channel extends keyof Requests> = (
  ...args: Parameters<Requests[Channel]>
) => ReturnType<Requests[Channel]> | Promise<ReturnType<Requests[Channel]>>

/** Answers one request of the page's side of this layer. */
export function answerDesktop<Channel extends keyof Requests>(
  server: AppServer,
  channel: Channel,
  answer: Answer<Channel>,
): void {
  server.onAsync(channel, answer)
}
