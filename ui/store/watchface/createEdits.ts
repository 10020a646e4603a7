import { createSlice, type SliceCaseReducers, type ValidateSliceCaseReducers } from '@reduxjs/toolkit'
import type { ContainerElement, Element, Scene } from '../../../share/types/element'
import { findPath } from '../../model/tree/sceneIndex'
import { throwMissingElement } from './sceneSelectors'
import { WATCHFACE_INITIAL_STATE, type WatchfaceState } from './state'

/**
 * Makes one family of edits of the document. Its file exports the actions and the reducer, and `reducer.ts` puts the
 * families together.
 */
export function createEdits<Reducers extends SliceCaseReducers<WatchfaceState>>(
  reducers: ValidateSliceCaseReducers<WatchfaceState, Reducers>,
) {
  return createSlice({ name: 'watchface', initialState: WATCHFACE_INITIAL_STATE, reducers })
}

// Reducers change the records that these functions find. An id that is not in the scene is an error, and then the
// whole action changes nothing. Code that only reads, such as the rules for layers, may ask `sceneSelectors.ts`,
// which answers from the document as it was before the action.

export function findScene(state: WatchfaceState): Scene {
  return state.scenes[state.currentScene] as Scene
}

export function findElement(state: WatchfaceState, id: string): Element {
  return findPathTo(state, id).at(-1) as Element
}

/** The container of an element; nothing for the scene itself. */
export function findParent(state: WatchfaceState, id: string): ContainerElement | undefined {
  return findPathTo(state, id).at(-2) as ContainerElement | undefined
}

export function findElements(state: WatchfaceState, ids: readonly string[]): Element[] {
  return ids.map(id => findElement(state, id))
}

/** The selected elements, in selection order. */
export function findSelectedElements(state: WatchfaceState): Element[] {
  return findElements(state, state.selectedElements)
}

/** The elements that are still in the scene, for edits that arrive later than they were asked for. */
export function findRemainingElements(state: WatchfaceState, ids: readonly string[]): Element[] {
  return ids.flatMap(id => findPath(findScene(state), id)?.at(-1) ?? [])
}

/** Selects the elements. The next range of layers begins at the last of them. */
export function selectElements(state: WatchfaceState, ids: string[]): void {
  state.selectedElements = ids
  state.selectionStart = ids.at(-1) ?? ''
}

const findPathTo = (state: WatchfaceState, id: string): Element[] =>
  findPath(findScene(state), id) ?? throwMissingElement(id)
