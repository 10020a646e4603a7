import type { Eventually, HostRequests, Message } from '../../share/types/hostRequests'
import type { AppServer } from './server'

/** A function for every request of an area; one that is missing or answers something else does not compile. */
export type Answers<Area extends keyof HostRequests> = {
  [Kind in keyof HostRequests[Area] & ('sync' | 'waits' | 'async')]: Kind extends 'sync'
    ? HostRequests[Area][Kind]
    : Eventually<HostRequests[Area][Kind]>
}

/**
 * Registers the answers of an area. Where a function fails, a request that blocks the page gets no value, and any other
 * is rejected with the failure.
 */
export function answerRequests<Area extends keyof HostRequests>(server: AppServer, answers: Answers<Area>): void {
  const { sync, waits, async } = answers as { [Kind in 'sync' | 'waits' | 'async']?: Record<string, Message> }
  for (const [channel, answer] of Object.entries({ ...sync, ...waits })) {
    server.onSync(channel, answer)
  }
  for (const [channel, answer] of Object.entries({ ...async })) {
    server.onAsync(channel, answer)
  }
}
