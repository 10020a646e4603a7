import { WATCH } from '../../scripts/sampleFaces/faces'
import { setPosition, setSize } from '../../ui/model/geometry/elementPlacement'
import { addChildElement, newScene } from '../../ui/model/scene/sceneTree'
import { GroupElement, ImageElement } from '../../ui/model/templates/elementTemplates'
import { createNewElement } from '../../ui/model/templates/newElement'
import type { AppStore } from '../../ui/store/rootReducer'
import { loadSettings } from '../../ui/store/setting'
import { loadScene } from '../../ui/store/watchface/document'
import { addShape } from '../../ui/store/watchface/newLayers'
import { setCurrentElementsProperty } from '../../ui/store/watchface/properties'
import { drawSequence } from './frames'
import { drawKinds } from './kinds'
import { drawRichFace } from './richFace'
import { drawSample, sampleFaces } from './samples'
import { drawSlots } from './slots'
import { drawManySets, drawStyledFace } from './styleSets'

/** Faces that a story's address can name; each draws itself into an empty document. Those with pictures take a while. */
export const FACES: Record<string, (store: AppStore) => void | Promise<void>> = {
  empty: () => {},
  rectangles: store => drawRectangles(store, 3),
  kinds: store => drawSample(store, { draw: drawKinds, kind: WATCH }),
  slots: drawSlots,
  rich: store => drawRichFace(store, 300),
  '300-rectangles': store => drawRectangles(store, 300),
  '500-rectangles': store => drawRectangles(store, 500),
  styles: store => drawStyledFace(store),
  '30-sets': drawManySets,
  '30-colors': store => drawStyledFace(store, 30),
  '40-layers': store => drawGroups(store, 2),
  '2000-layers': store => drawGroups(store, 100),
  '1-frame': store => drawSequence(store, 1),
  '3-frames': store => drawSequence(store, 3),
  '3000-frames': store => drawSequence(store, 3000),
  'flat-styles': store => {
    store.dispatch(loadSettings({ width: 480, height: 400, shape: 'rectangle', isCropped: false }))
    drawStyledFace(store)
  },
  ...sampleFaces,
}

/** Draws open groups with 19 images each. */
function drawGroups({ dispatch }: AppStore, count: number): void {
  const scene = newScene()
  for (let place = 0; place < count; place++) {
    const group = { ...createNewElement(GroupElement), child: [], collapse: false }
    addChildElement(scene, group)
    for (let image = 0; image < 19; image++) {
      const element = createNewElement(ImageElement)
      setPosition(element, { x: (place * 23) % 400, y: image * 20 })
      setSize(element, 20, 20)
      addChildElement(group, element)
    }
  }
  dispatch(loadScene([scene]))
}

function drawRectangles({ dispatch }: AppStore, count: number): void {
  for (let index = 0; index < count; index++) {
    dispatch(addShape({ shape: 'Rectangle' }))
    const position = { x: 60 + ((index * 23) % 250), y: 60 + ((index * 37) % 250) }
    dispatch(setCurrentElementsProperty({ category: 'placement', propName: 'position', propValue: position }))
  }
}
