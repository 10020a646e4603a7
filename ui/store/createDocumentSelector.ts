import { createSelectorCreator, lruMemoize } from '@reduxjs/toolkit'
import { shallowEqual } from 'react-redux'

/**
 * Makes selectors that read the document and keep their latest answer alone. Usual selectors keep one for each state
 * that is still alive, and the undo history keeps them all alive.
 */
export const createDocumentSelector = createSelectorCreator({ memoize: lruMemoize, argsMemoize: memoizeLatest })

/** Makes selectors of lists. An equal list is the very same one, so that no view is drawn again for it. */
export const createListSelector = createSelectorCreator({
  memoize: lruMemoize,
  memoizeOptions: { resultEqualityCheck: shallowEqual },
  argsMemoize: memoizeLatest,
})

/**
 * Remembers an answer without holding its arguments. A selector that is never asked in the next project would otherwise
 * keep the state of the closed one, with all its undo steps.
 */
function memoizeLatest<Arguments extends unknown[], Result>(answer: (...args: Arguments) => Result) {
  let known: unknown[] = []
  let result: Result | undefined
  return (...args: Arguments): Result => {
    if (args.length !== known.length || args.some((arg, at) => getToken(arg) !== known[at])) {
      result = answer(...args)
      known = args.map(getToken)
    }
    return result as Result
  }
}

const tokens = new WeakMap<object, object>()

/** A token that stands for a record as long as the record lives. */
function getToken(value: unknown): unknown {
  if (typeof value !== 'object' || value === null) {
    return value
  }
  const token = tokens.get(value) ?? {}
  tokens.set(value, token)
  return token
}
