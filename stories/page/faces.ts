import type { AppStore } from '../../ui/store/rootReducer'
import { addShape } from '../../ui/store/watchface/newLayers'
import { setCurrentElementsProperty } from '../../ui/store/watchface/properties'
import { drawKinds } from './kinds'

/** Faces that a story's address can name; each draws itself into an empty document. */
export const FACES: Record<string, (store: AppStore) => void> = {
  empty: () => {},
  rectangles: store => drawRectangles(store, 3),
  kinds: drawKinds,
  '300-rectangles': store => drawRectangles(store, 300),
}

function drawRectangles({ dispatch }: AppStore, count: number): void {
  for (let index = 0; index < count; index++) {
    dispatch(addShape({ shape: 'Rectangle' }))
    const position = { x: 60 + ((index * 23) % 250), y: 60 + ((index * 37) % 250) }
    dispatch(setCurrentElementsProperty({ category: 'placement', propName: 'position', propValue: position }))
  }
}
