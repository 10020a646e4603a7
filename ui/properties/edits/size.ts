import { getSelectedElements } from '../../store/select/selection'
import { setCurrentElementsProperty } from '../../store/watchface/properties'
import type { Edit } from './edit'

const editSide = (propName: 'width' | 'height'): Edit<number> => ({
  getValues: state =>
    getSelectedElements(state).flatMap(({ categories }) => categories.dimension?.properties[propName].value ?? []),
  change: propValue => [setCurrentElementsProperty({ category: 'dimension', propName, propValue })],
})

export const widthEdit = editSide('width')
export const heightEdit = editSide('height')
