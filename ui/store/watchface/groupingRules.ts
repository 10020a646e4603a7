import type { Element } from '../../../share/types/element'
import {
  isAnalogHandElement,
  isAvailableAsClippeeElement,
  isAvailableAsClipperElement,
  isElementComplicationSlot,
  isElementComplicationSlotGroup,
  isElementDigitalClockGroup,
  isElementDigitalClockVariableSet,
  isElementGroup,
  isElementMask,
} from '../../model/elements/elementTypes'
import { createDocumentSelector } from '../createDocumentSelector'
import { getCurrentElements, getParentByChildId, getSceneStructure, sortWithLayerViewOrder } from './sceneSelectors'
import type { WatchfaceState } from './state'

// The rules for grouping the selected elements. `select/editRules.ts` adds those of the layer search.

export const canGroupSelection = createDocumentSelector(
  [getCurrentElements, getSceneStructure],
  (elements, { places, parents }) => {
    const getParent = ({ id }: Element) => parents[places.get(id) as number]
    const [first] = elements
    const parent = first && getParent(first)
    return !!first && elements.every(element => getParent(element) === parent) && !elements.some(belongsToItsPlace)
  },
)

/** Whether all selected elements are plain groups. */
export const canUngroupSelection = createDocumentSelector(
  [getCurrentElements],
  elements => elements.length > 0 && elements.every(isPlainGroup),
)

/** Whether the selected elements, which share their container, lie in a mask. */
function isSelectionInMask(state: WatchfaceState): boolean {
  const [first] = getCurrentElements(state)
  return !!first && getParentByChildId(state, first.id)?.type === 'mask'
}

export const canMaskSelection = createDocumentSelector(
  [canGroupSelection, sortWithLayerViewOrder, isSelectionInMask],
  (canGroup, elements, isInMask) => {
    const [clipper, ...clipped] = elements.toReversed()
    return (
      canGroup &&
      !!clipper &&
      clipped.length > 0 &&
      !isInMask &&
      isAvailableAsClipperElement(clipper) &&
      clipped.every(isAvailableAsClippeeElement)
    )
  },
)

export const canUnmaskSelection = (state: WatchfaceState): boolean => {
  const elements = getCurrentElements(state)
  return elements.length > 0 && elements.every(element => isElementMask(element) && !isElementComplicationSlot(element))
}

const belongsToItsPlace = (element: Element): boolean =>
  !!element.complicationField ||
  isElementComplicationSlot(element) ||
  isElementComplicationSlotGroup(element) ||
  isAnalogHandElement(element) ||
  isElementDigitalClockVariableSet(element)

const isPlainGroup = (element: Element): boolean =>
  isElementGroup(element) &&
  !isElementMask(element) &&
  element.type !== 'analogClock' &&
  !isElementDigitalClockGroup(element) &&
  !isElementComplicationSlotGroup(element)
