import type { PayloadAction } from '@reduxjs/toolkit'
import type { ComplicationSlotType, DrawType, EdgePosition, Element, TimeFormat } from '../../../share/types/element'
import type { BarType } from '../../../share/types/propertyValues'
import { deepClone } from '../../../share/util/objects'
import { initGroupProperty } from '../../model/complications/groupSetup'
import { createDrawElement, createNewProgressBarElement } from '../../model/creation/elementMakers'
import { pasteStyle, type StyleCopyInfo } from '../../model/edits/pasteStyle'
import { updateElementMatrixPropertyValue } from '../../model/geometry/containerBounds'
import { pasteElements } from '../../model/scene/pasteElements'
import { addChildElement, updateBoundWithChild } from '../../model/scene/sceneTree'
import { createEdits, findScene, findSelectedElements, selectElements } from './createEdits'
import { getParentByChildId } from './sceneSelectors'
import type { WatchfaceState } from './state'

const newLayerEdits = createEdits({
  addShape(state, { payload }: PayloadAction<{ shape: DrawType }>) {
    addAndSelect(state, createDrawElement(payload.shape, state.aodMode, true), true)
  },
  addProgressBar(state, { payload }: PayloadAction<{ type: BarType }>) {
    addAndSelect(state, createNewProgressBarElement(payload.type, state.aodMode), true)
  },
  addNewElement(state, { payload }: PayloadAction<{ element: Element; autoPlacement?: boolean }>) {
    const element = deepClone(payload.element)
    addAndSelect(state, element, payload.autoPlacement)
    initGroupProperty(findScene(state), element)
  },
  /** Adds an element at its own place, without selecting it. */
  attachChild(state, { payload }: PayloadAction<Element>) {
    addChildElement(findScene(state), deepClone(payload))
  },

  // Requests: the flow makes the element with the default fonts and hands it to `addNewElement`.
  addText() {},
  addColon() {},
  addDigitalClock(_state, _action: PayloadAction<{ digitalClockTypes: TimeFormat[] }>) {},
  addDate(_state, _action: PayloadAction<{ type: string }>) {},
  addComplicationSlot(
    _state,
    _action: PayloadAction<{
      type: ComplicationSlotType
      /** The slot group into which the new slot then moves. */
      parent?: string
      position?: EdgePosition
      autoPlacement?: boolean
    }>,
  ) {},
  addComplicationSlotGroup(
    _state,
    _action: PayloadAction<{ type: NonNullable<Element['complicationSlotGroupType']> }>,
  ) {},

  pasteElementsOfClipboard(state, { payload }: PayloadAction<{ content: string }>) {
    const [first = ''] = state.selectedElements
    const parent = getParentByChildId(state, first)
    const ids = pasteElements(findScene(state), parent, findSelectedElements(state), payload.content)
    if (ids?.length) {
      selectElements(state, ids)
    }
  },
  pasteStyleOfClipboard(state, { payload }: PayloadAction<{ content: string; styleCopyInfo: StyleCopyInfo }>) {
    const scene = findScene(state)
    const targets = findSelectedElements(state)
    pasteStyle(targets, payload.content, payload.styleCopyInfo)
    updateBoundWithChild(scene, targets)
    updateElementMatrixPropertyValue(scene)
  },
})

function addAndSelect(state: WatchfaceState, element: Element, center?: boolean): void {
  addChildElement(findScene(state), element, center)
  selectElements(state, [element.id])
}

export const newLayerReducer = newLayerEdits.reducer
export const {
  addShape,
  addProgressBar,
  addNewElement,
  attachChild,
  addText,
  addColon,
  addDigitalClock,
  addDate,
  addComplicationSlot,
  addComplicationSlotGroup,
  pasteElementsOfClipboard,
  pasteStyleOfClipboard,
} = newLayerEdits.actions
