import type { UnknownAction } from '@reduxjs/toolkit'
import { buffers } from 'redux-saga'
import type { ForkEffect } from 'redux-saga/effects'
import * as effects from 'redux-saga/effects'
import type { Flow } from './effects'

/** An action creator of a slice. */
type Creator<Action extends UnknownAction> = { match: (action: unknown) => action is Action }
type ActionOf<Creators> = Creators extends Creator<infer Action> ? Action : never

type Take = (isTaken: (action: unknown) => boolean, handle: (action: UnknownAction) => Flow) => ForkEffect

/** Answers each action of the given kinds. A handler that does not wait runs inside the dispatch. */
export const takeEvery = guard(effects.takeEvery)

/** Only the latest counts: a new action ends the handler that is still at work. */
export const takeLatest = guard(effects.takeLatest)

/** While a handler is at work, further actions are dropped. */
export const takeLeading = guard(effects.takeLeading)

/** Actions are answered one after another, where each answer builds on the one before. */
export const takeInTurn = guard((isTaken, handle) =>
  effects.fork(function* (): Flow {
    const actions = yield effects.actionChannel(isTaken, buffers.expanding())
    while (true) {
      yield* handle(yield effects.take(actions))
    }
  }),
)

/** A handler that fails, also over an action that a reducer refuses, must not end all the others. */
function guard(take: Take) {
  return <Creators extends Creator<UnknownAction>>(
    creators: Creators | readonly Creators[],
    handler: (action: ActionOf<Creators>) => Flow<unknown>,
  ): ForkEffect => {
    const all = [creators].flat() as Creators[]
    return take(
      action => all.some(({ match }) => match(action)),
      function* (action) {
        try {
          yield* handler(action as ActionOf<Creators>)
        } catch (error) {
          console.error(`failed to handle "${action.type}":`, error)
        }
      },
    )
  }
}
