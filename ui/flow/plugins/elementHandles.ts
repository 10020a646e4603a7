import type { ElementHandle, ImageHandle } from '../../../share/types/pluginCode'
import type { PropertyChange } from '../../../share/types/propertyChange'
import { getFileName } from '../../../share/util/fileTypes'
import {
  getAdjustmentColorValue,
  getPivotProperty,
  getPositionProperty,
  getRotationValue,
} from '../../model/elements/elementAccessors'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import type { AppStore } from '../../store/rootReducer'
import { getElementById } from '../../store/select/face'
import { getSelectedIds } from '../../store/select/selection'
import { importImage } from '../../store/watchface/imageImports'
import { addShape } from '../../store/watchface/newLayers'
import { setProperty } from '../../store/watchface/properties'

// Calls for the elements that a plug-in has made. Each reads or changes the face as it is then.

type Operations = Omit<ImageHandle, 'id' | 'name' | 'type'>
type Change = (change: PropertyChange) => void

export function createRectangle(store: AppStore): ElementHandle {
  dispatchUndoable(store.dispatch, addShape({ shape: 'Rectangle' }))
  const id = readNewId(store, 'handleRectangle')
  const { setImagePath, getImagePath, setAdjustmentColor, getAdjustmentColor, ...operations } = getOperations(
    store,
    () => id,
    change => store.dispatch(setProperty({ id, ...change })),
  )
  return { id, name: 'rectangle', type: 'RECTANGLE', ...operations }
}

/** The image is still to be copied into the project. What the plug-in changes until then waits for it. */
export function createImage(store: AppStore, srcFile: string): ImageHandle {
  let id = ''
  const waiting: PropertyChange[] = []
  const change: Change = next => {
    if (id) {
      store.dispatch(setProperty({ id, ...next }))
    } else {
      waiting.push(next)
    }
  }
  const onComplete = () => {
    id = readNewId(store, 'handleImage')
    waiting.forEach(change)
  }
  const param = { type: 'add', value: { category: 'image', property: 'image', imageType: 'image' } } as const
  const resourceId = getFileName(srcFile)
  store.dispatch(importImage({ resourceId, srcFile, load: true, param, onComplete }))
  return {
    get id() {
      return id
    },
    name: 'image',
    type: 'IMAGE',
    ...getOperations(store, () => id, change),
  }
}

/** A new element is the selected one. */
function readNewId({ getState }: AppStore, caller: string): string {
  const ids = getSelectedIds(getState())
  console.log(`${caller} elements:`, ids)
  return ids[0] ?? ''
}

function getOperations({ getState }: AppStore, getId: () => string, change: Change): Operations {
  const getElement = () => getElementById(getState(), getId())
  return {
    setPosition: ({ x, y }) => change({ category: 'placement', propName: 'position', propValue: { x, y } }),
    getPosition: () => getPositionProperty(getElement()).value,
    setDimension({ w, h }) {
      change({ category: 'dimension', propName: 'width', propValue: w })
      change({ category: 'dimension', propName: 'height', propValue: h })
    },
    getDimension() {
      const { width: w, height: h } = getPlacement(getElement())
      return { w, h }
    },
    setRotation: propValue => change({ category: 'rotate', propName: 'rotation', propValue }),
    getRotation: () => getRotationValue(getElement()),
    setPivotPosition: propValue => change({ category: 'rotate', propName: 'pivot', propValue }),
    getPivotPosition() {
      const { x, y } = getPivotProperty(getElement()).value
      return { x, y }
    },
    // Plug-ins of today call these two, and expect nothing of them.
    setImagePath() {},
    getImagePath: () => '',
    setAdjustmentColor: ({ h, s, l, a }) =>
      change({ category: 'image', propName: 'adjustmentColor', propValue: { h, s, l, a } }),
    getAdjustmentColor: () => getAdjustmentColorValue(getElement()),
  }
}
