import { configureStore, Tuple } from '@reduxjs/toolkit'
import type { Element, Scene } from '../../share/types/element'
import { makeTestScene } from '../model/testScene'
import { getElement } from '../model/tree/sceneLookup'
import { type AppStore, rootReducer } from './rootReducer'
import { initWatchfaceSlice, loadScene } from './watchface/document'
import { changeCurrentElementsDone } from './watchface/selection'
import type { WatchfaceState } from './watchface/state'

/** A real store without flows, for tests. */
export const makeStore = (): AppStore => configureStore({ reducer: rootReducer, middleware: () => new Tuple() })
export type TestStore = AppStore

/** A store with a face as it is right after opening. */
export function openTestFace(
  children: readonly Element[],
  selected: string[] = [],
  store: TestStore = makeStore(),
): TestStore {
  store.dispatch(initWatchfaceSlice())
  store.dispatch(loadScene([makeTestScene(children)]))
  store.dispatch(changeCurrentElementsDone({ elements: selected }))
  return store
}

export const getFace = (store: TestStore): WatchfaceState => store.getState().watchface.present
export const getFaceScene = (store: TestStore): Scene => getFace(store).scenes[0] as Scene
export const getFaceElement = (store: TestStore, id: string): Element => getElement(getFaceScene(store), id)

/** The names of all layers from back to front, such as "a group(b c)". */
export const describeTree = ({ child = [] }: Element): string =>
  child.map(element => element.name + (element.child ? `(${describeTree(element)})` : '')).join(' ')
