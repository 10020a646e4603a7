import { createSelectorCreator, lruMemoize } from '@reduxjs/toolkit'

/**
 * For selectors that read the document: keeps the latest answer alone. The usual memory keeps one for each state that
 * is still alive, and the undo history keeps them all alive.
 */
export const createDocumentSelector = createSelectorCreator({ memoize: lruMemoize, argsMemoize: lruMemoize })
