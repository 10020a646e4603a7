import { createSelectorCreator, lruMemoize } from '@reduxjs/toolkit'
import { shallowEqual } from 'react-redux'

/**
 * For selectors that read the document: keeps the latest answer alone. The usual memory keeps one for each state that
 * is still alive, and the undo history keeps them all alive.
 */
export const createDocumentSelector = createSelectorCreator({ memoize: lruMemoize, argsMemoize: memoizeLatest })

/** For lists: one that holds the same as before is the same list, so that no view is drawn again for it. */
export const createListSelector = createSelectorCreator({
  memoize: lruMemoize,
  memoizeOptions: { resultEqualityCheck: shallowEqual },
  argsMemoize: memoizeLatest,
})

/**
 * Knows its latest arguments again without holding them. A selector that nobody asks after another project was opened
 * would else keep the state of the closed one, with all its undo steps.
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

/** Stands for a record as long as that lives. */
function getToken(value: unknown): unknown {
  if (typeof value !== 'object' || value === null) {
    return value
  }
  const token = tokens.get(value) ?? {}
  tokens.set(value, token)
  return token
}
