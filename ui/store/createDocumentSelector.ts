import { createSelectorCreator, lruMemoize } from '@reduxjs/toolkit'
import { shallowEqual } from 'react-redux'

/**
 * For selectors that read the document: keeps the latest answer alone. The usual memory keeps one for each state that
 * is still alive, and the undo history keeps them all alive.
 */
export const createDocumentSelector = createSelectorCreator({ memoize: lruMemoize, argsMemoize: lruMemoize })

/** For lists: one that holds the same as before is the same list, so that no view is drawn again for it. */
export const createListSelector = createSelectorCreator({
  memoize: lruMemoize,
  memoizeOptions: { resultEqualityCheck: shallowEqual },
  argsMemoize: lruMemoize,
})
