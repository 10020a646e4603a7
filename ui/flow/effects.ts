import type { UnknownAction } from '@reduxjs/toolkit'
import type { StrictEffect } from 'redux-saga/effects'
import * as effects from 'redux-saga/effects'
import type { AsyncRequests, Message, SyncRequests } from '../../share/types/hostRequests'
import { ipcInvoke, ipcSendSync } from '../desktop/hostMessages'
import { undoableEnd, undoableStart } from '../store/history'
import type { RootState } from '../store/rootReducer'

/** A handler of actions, or a part of one that others take in with `yield*`. */
// biome-ignore lint/suspicious/noExplicitAny: each effect hands back a value of its own
export type Flow<Result = void> = Generator<StrictEffect, Result, any>

type Answer<Request> = Request extends Message ? Awaited<ReturnType<Request>> | undefined : never
type Arguments<Request> = Request extends Message ? Parameters<Request> : never

/** `yield* askHost(channel, …)`: the answer has the type of its message. Fails with the host's failure. */
export function* askHost<Channel extends keyof AsyncRequests>(
  channel: Channel,
  ...args: Arguments<AsyncRequests[Channel]>
): Flow<Answer<AsyncRequests[Channel]>> {
  return yield effects.call(() => ipcInvoke(channel, ...(args as Parameters<AsyncRequests[Channel]>)))
}

/** The same for the requests that stop the page until the host has answered. */
export function* askHostNow<Channel extends keyof SyncRequests>(
  channel: Channel,
  ...args: Arguments<SyncRequests[Channel]>
): Flow<Answer<SyncRequests[Channel]>> {
  return yield effects.call(() => ipcSendSync(channel, ...(args as Parameters<SyncRequests[Channel]>)))
}

/** The answer to a request that blocks the page. A missing one means that the request has failed. */
export function getAnswer<Value>(answer: Value | undefined): Value {
  if (answer === undefined) {
    throw new Error('The application does not answer.')
  }
  return answer
}

/** `yield* select(selector)`: the answer has the selector's type. */
export function* select<Result>(selector: (state: RootState) => Result): Flow<Result> {
  return yield effects.select(selector)
}

export function* waitUntil(isReached: (state: RootState) => boolean): Flow {
  while (!(yield* select(isReached))) {
    yield effects.take('*')
  }
}

/** Makes one undo step of the action, of everything that it leads to at once, and of what `andThen` dispatches. */
export function* putUndoable(action: UnknownAction, andThen?: () => void): Flow {
  yield effects.put(undoableStart())
  try {
    yield effects.put(action)
    andThen?.()
  } finally {
    yield effects.put(undoableEnd())
  }
}
