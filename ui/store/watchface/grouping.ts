import type { PayloadAction } from '@reduxjs/toolkit'
import type { ContainerElement, Element } from '../../../share/types/element'
import { isElementMask } from '../../model/elements/elementTypes'
import { updateBound, updateContainerBounds } from '../../model/geometry/containerBounds'
import { newGroup, ungroupElement } from '../../model/scene/sceneTree'
import { MaskElement } from '../../model/templates/elementTemplates'
import { ensureSameParent } from '../../model/tree/sceneLookup'
import { createEdits, findElement, findElements, findParent, findScene, selectElements } from './createEdits'
import { sortWithLayerViewOrder } from './sceneSelectors'
import type { WatchfaceState } from './state'

const groupingEdits = createEdits({
  makeGroup(state) {
    const [first] = state.selectedElements
    const parent = first && findParent(state, first)
    if (!parent) {
      console.log(`failed to make group. ${first ? 'cannot find parent' : 'no selected Element'}`)
      return
    }
    const elements = findSelectedFromBack(state)
    if (elements.some(element => element.complicationField)) {
      throw new Error('selected element is complication.')
    }
    if (!ensureSameParent(elements, parent)) {
      throw new Error('failed to make group because selected elements are not sibling.')
    }
    fitAndSelect(state, newGroup(elements, parent))
  },
  /** Makes a mask of the selected elements, in which the back-most clips the others. */
  makeMask(state) {
    const elements = findSelectedFromBack(state)
    const [clipper, second] = elements
    if (!clipper || !second) {
      throw new Error('failed to make mask group. mask needs 2 elements at least.')
    }
    const parent = findParent(state, clipper.id)
    if (!parent || !ensureSameParent(elements, parent)) {
      throw new Error('failed to make mask because selected elements are not sibling.')
    }
    const options = { type: 'mask', defaultElement: MaskElement, newBoundsElements: [clipper] }
    fitAndSelect(state, newGroup(elements, parent, options))
  },
  ungroup: dissolveSelected,
  unmask: dissolveSelected,
  ungroupTarget(state, { payload }: PayloadAction<{ target: string[] }>) {
    dissolve(state, findElements(state, payload.target))
  },
  updateMaskInfo(state, { payload }: PayloadAction<{ maskId: string; clipperId: string }>) {
    const mask = findElement(state, payload.maskId)
    if (isElementMask(mask)) {
      mask.clipper = payload.clipperId
    }
  },
})

const findSelectedFromBack = (state: WatchfaceState): Element[] =>
  findElements(
    state,
    sortWithLayerViewOrder(state).map(({ id }) => id),
  ).reverse()

/** Selects a new container and fits those above it, which may get another size, for example through a mask. */
function fitAndSelect(state: WatchfaceState, container: ContainerElement): void {
  updateBound(container, findScene(state))
  selectElements(state, [container.id])
}

function dissolveSelected(state: WatchfaceState): void {
  dissolve(state, findSelectedFromBack(state).reverse())
}

function dissolve(state: WatchfaceState, containers: readonly Element[]): void {
  const parents = containers.flatMap(container => {
    const parent = findParent(state, container.id)
    if (parent) {
      ungroupElement(parent, container)
    }
    return parent ?? []
  })
  updateContainerBounds(parents, findScene(state))
  state.selectedElements = []
}

export const groupingReducer = groupingEdits.reducer
export const { makeGroup, makeMask, ungroup, unmask, ungroupTarget, updateMaskInfo } = groupingEdits.actions
