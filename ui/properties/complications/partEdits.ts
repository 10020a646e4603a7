/*
 * Builds the selectors and edits for the parts of the selected slot that show a given field.
 * Everything rests on one selector for each field, which filters the slot's children by the linked
 * ids; values are read from those parts, and changes are turned into actions with their ids. The
 * results are memoized by field, so components can ask for them on each render and still share the
 * same selectors. An edit only returns its actions, and sending them is left to the caller.
 */
import type { CategoryKey } from '../../../share/types/category'
import type { Element } from '../../../share/types/element'
import type { PropertyName, PropertyUpdateInfo, PropertyValue } from '../../../share/types/propertyChange'
import { convertOpacity } from '../../../share/util/colors'
import { isDefined } from '../../../share/util/lists'
import { memoize } from '../../../share/util/memoize'
import { getProperty } from '../../model/elements/elementProperties'
import type { Axis } from '../../model/geometry/canvasCoordinates'
import { getAbsolutePoint } from '../../model/geometry/geometry'
import { createListSelector } from '../../store/createDocumentSelector'
import type { RootState } from '../../store/rootReducer'
import { getColorOrGradient } from '../../store/select/colorValues'
import { getPropertyDisabledValue } from '../../store/select/complicationData'
import { getComplicationComponentLinkedElementIdValues, getSelectedSlot } from '../../store/select/complicationSlots'
import { setAbsCoordinatesProperty } from '../../store/watchface/geometry'
import { setProperty } from '../../store/watchface/properties'
import type { Edit } from '../edits/edit'

// A section shows the part of the slot that has its field. Edits of a part are like those of the selected elements, but
// for the elements that they are about.

type GetParts = (state: RootState) => readonly Element[]

/** The parts that show the field now; a link can outlive its part. */
export const getPartsOf = memoize(
  (field: CategoryKey): GetParts =>
    createListSelector([getComplicationComponentLinkedElementIdValues(field), getSelectedSlot], (ids, slot) =>
      (slot?.child ?? []).filter(({ id }) => ids.includes(id)),
    ),
)

/**
 * Reads one value from each part and leaves out the missing ones. Three parts of which one has no
 * such property give two values, so an index in the result does not tell which part it came from.
 */
export const selectFromParts = <Value>(
  getParts: GetParts,
  read: (part: Element) => Value,
): ((state: RootState) => readonly NonNullable<Value>[]) =>
  createListSelector([getParts], parts => parts.map(read).filter(value => isDefined(value)) as NonNullable<Value>[])

/**
 * Makes an edit for one property of the parts. Without isLocked the edit has no lock of its own,
 * as with the text and the display name below.
 */
export const editPart = <Key extends CategoryKey, Name extends PropertyName<Key>>(
  getParts: GetParts,
  category: Key,
  propName: Name,
  isLocked?: Edit<never>['isLocked'],
): Edit<PropertyValue<Key, Name>> => ({
  getValues: selectFromParts(getParts, part => getProperty(part, category, propName)?.value) as Edit<
    PropertyValue<Key, Name>
  >['getValues'],
  // The action goes to each part of the field, also to one that gave no value above. The cast is
  // there because TypeScript cannot match a generic category with its own property and value.
  change: (propValue, state) =>
    getParts(state).map(({ id }) => setProperty({ id, category, propName, propValue } as PropertyUpdateInfo)),
  isLocked,
})

/**
 * An edit for one axis of the place on the canvas. It reads the absolute point of a part and
 * writes through the action for absolute coordinates, so both sides speak of the same place.
 */
const editCoordinate = (getParts: GetParts, type: Axis): Edit<number> => ({
  getValues: selectFromParts(getParts, part => getAbsolutePoint(part, { x: 0, y: 0 })[type]),
  // All parts travel in a single action, unlike in editPart. Setting x to 40 for two parts gives
  // one action with two entries, each with 40 and the type 'x', and y is not mentioned.
  change: (propValue, state) => [
    setAbsCoordinatesProperty(
      getParts(state).map(({ id }) => ({ id, category: 'placement', propName: 'position', propValue, type })),
    ),
  ],
  isLocked: getPropertyDisabledValue,
})

/** The edits that texts and images have in common. Their place is that on the canvas. */
export const getPartEdits = memoize((field: CategoryKey) => {
  // The same selector that getPartsOf gives to others, so all the edits below agree on which parts
  // there are.
  const getParts = getPartsOf(field)
  // The opacity and theme selectors fall back to a value where a part has none: an alpha of 0
  // before it is converted, false for the theme switch and 0 for its type.
  return {
    getParts,
    text: editPart(getParts, 'text', 'text'),
    width: editPart(getParts, 'dimension', 'width', getPropertyDisabledValue),
    height: editPart(getParts, 'dimension', 'height', getPropertyDisabledValue),
    x: editCoordinate(getParts, 'x'),
    y: editCoordinate(getParts, 'y'),
    rotation: editPart(getParts, 'rotate', 'rotation', getPropertyDisabledValue),
    displayName: editPart(getParts, 'image', 'displayName'),
    getColors: selectFromParts(getParts, part => getColorOrGradient(part)),
    getOpacities: selectFromParts(getParts, ({ categories }) =>
      convertOpacity(categories.color?.properties.color.value.a ?? 0),
    ),
    getThemeColors: selectFromParts(getParts, ({ applyThemeColor }) => applyThemeColor ?? false),
    getThemeColorTypes: selectFromParts(getParts, ({ applyThemeColorType }) => applyThemeColorType ?? 0),
  }
})
