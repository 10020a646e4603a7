import type { ImageHandle } from '../../../share/types/pluginCode'
import {
  getAdjustmentColorValue,
  getPivotProperty,
  getPositionProperty,
  getRotationValue,
} from '../../model/elements/elementAccessors'
import { getPlacement } from '../../model/geometry/elementMatrices'
import type { AppStore } from '../../store/rootReducer'
import { getElementById } from '../../store/select/face'
import { setProperty } from '../../store/watchface/properties'

type ElementAccess = Omit<ImageHandle, 'id' | 'name' | 'type' | 'setAdjustmentColor'>

/** What a plug-in can do with an element. Each call reads or changes the face as it is then. */
export function getElementAccess({ dispatch, getState }: AppStore, id: string): ElementAccess {
  const getElement = () => getElementById(getState(), id)
  return {
    setPosition({ x, y }) {
      dispatch(setProperty({ id, category: 'placement', propName: 'position', propValue: { x, y } }))
    },
    getPosition: () => getPositionProperty(getElement()).value,
    setDimension({ w, h }) {
      dispatch(setProperty({ id, category: 'dimension', propName: 'width', propValue: w }))
      dispatch(setProperty({ id, category: 'dimension', propName: 'height', propValue: h }))
    },
    getDimension() {
      const { width: w, height: h } = getPlacement(getElement())
      return { w, h }
    },
    setRotation(propValue) {
      dispatch(setProperty({ id, category: 'rotate', propName: 'rotation', propValue }))
    },
    getRotation: () => getRotationValue(getElement()),
    setPivotPosition(propValue) {
      dispatch(setProperty({ id, category: 'rotate', propName: 'pivot', propValue }))
    },
    getPivotPosition() {
      const { x, y } = getPivotProperty(getElement()).value
      return { x, y }
    },
    // Plug-ins of today call these two, and expect nothing of them.
    setImagePath() {},
    getImagePath: () => '',
    getAdjustmentColor: () => getAdjustmentColorValue(getElement()),
  }
}
