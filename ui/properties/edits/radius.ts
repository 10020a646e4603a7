/*
 * Shows the x of each corner radius as one number and writes a new number to both x and y, so an
 * uneven radius becomes even once edited.
 */
import { createListSelector } from '../../store/createDocumentSelector'
import { getRadiusValues } from '../../store/select/geometryValues'
import { setCurrentElementsProperty } from '../../store/watchface/properties'
import type { Edit } from './edit'

/** Corners are as wide as they are high. */
export const radiusEdit: Edit<number> = {
  getValues: createListSelector([getRadiusValues], all => all.map(({ x }) => x)),
  change: value => [
    setCurrentElementsProperty({ category: 'corner', propName: 'radius', propValue: { x: value, y: value } }),
  ],
}
