import type { UnknownAction } from '@reduxjs/toolkit'
import { buffers } from 'redux-saga'
import type { ForkEffect } from 'redux-saga/effects'
import * as effects from 'redux-saga/effects'
import type { Flow } from './effects'

/** An action creator of a slice. */
type Creator<Action extends UnknownAction> = { match: (action: unknown) => action is Action }
type ActionOf<Creators> = Creators extends Creator<infer Action> ? Action : never
type Handler<Creators> = (action: ActionOf<Creators>) => Flow<unknown>

/** Answers each action of the given kinds. A handler that does not wait runs inside the dispatch. */
export function takeEvery<Creators extends Creator<UnknownAction>>(
  creators: Creators | readonly Creators[],
  handler: Handler<Creators>,
): ForkEffect {
  return effects.takeEvery(matchAny(creators), guard(handler))
}

/** Only the latest counts: a new action ends the handler that is still at work. */
export function takeLatest<Creators extends Creator<UnknownAction>>(
  creators: Creators | readonly Creators[],
  handler: Handler<Creators>,
): ForkEffect {
  return effects.takeLatest(matchAny(creators), guard(handler))
}

/** While a handler is at work, further actions are dropped. */
export function takeLeading<Creators extends Creator<UnknownAction>>(
  creators: Creators | readonly Creators[],
  handler: Handler<Creators>,
): ForkEffect {
  return effects.takeLeading(matchAny(creators), guard(handler))
}

/** One after another, for answers that build on the one before. */
export function takeInTurn<Creators extends Creator<UnknownAction>>(
  creators: Creators | readonly Creators[],
  handler: Handler<Creators>,
): ForkEffect {
  const handle = guard(handler)
  return effects.fork(function* (): Flow {
    const actions = yield effects.actionChannel(matchAny(creators), buffers.expanding())
    while (true) {
      yield* handle(yield effects.take(actions))
    }
  })
}

function matchAny(creators: Creator<UnknownAction> | readonly Creator<UnknownAction>[]) {
  const all = [creators].flat() as Creator<UnknownAction>[]
  return (action: unknown) => all.some(({ match }) => match(action))
}

/** One handler that fails, also over an action that a reducer refuses, must not end all the others. */
function guard<Creators>(handler: Handler<Creators>) {
  return function* handle(action: UnknownAction): Flow {
    try {
      yield* handler(action as ActionOf<Creators>)
    } catch (error) {
      console.error(`failed to handle "${action.type}":`, error)
    }
  }
}
