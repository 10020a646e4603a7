import { weakMapMemoize } from '@reduxjs/toolkit'
import type { ContainerElement, Element } from '../../../share/types/element'
import { isClipperOfElementMask, isElementMask } from '../../model/elements/elementTypes'
import type { RootState } from '../rootReducer'
import { getAllAncestorsOfSelectedElements } from '../watchface/sceneSelectors'
import { getElementById, getParentOf } from './face'
import { getSelectedIds } from './selection'

// The part that an element has in a mask. Complication slots count as masks: their bound clips their parts.

const getMask = (state: RootState, id: string) => {
  const element = getElementById(state, id)
  return isElementMask(element) ? element : undefined
}

/** Whether a mask has its shape as the first child, and others to clip. */
export function isMaskValidState(state: RootState, id: string): boolean {
  const mask = getMask(state, id)
  return !!mask && mask.child.length > 1 && mask.child[0]?.id === mask.clipper
}

/** The shape of a mask, nothing for other elements. */
export const getClipper = (state: RootState, id: string): Element | undefined => getMask(state, id)?.child[0]

const listClippees = weakMapMemoize(({ child }: ContainerElement) => child.slice(1).map(clippee => clippee.id))
/** The ids of the elements that a mask clips, nothing for other elements. */
export function getClippeeIdList(state: RootState, id: string): readonly string[] | undefined {
  const mask = getMask(state, id)
  return mask && listClippees(mask)
}

export function isParentMask(state: RootState, id: string): boolean {
  const parent = getParentOf(state, id)
  return !!parent && isElementMask(parent)
}
export function isClipperOfMask(state: RootState, id: string): boolean {
  const parent = getParentOf(state, id)
  return !!parent && isClipperOfElementMask(parent, { id })
}
export const isClippeeOfMask = (state: RootState, id: string): boolean =>
  isParentMask(state, id) && !isClipperOfMask(state, id)
export const isClipperOfMaskSelected = (state: RootState): boolean =>
  getSelectedIds(state).some(id => isClipperOfMask(state, id))

/** Whether something within the element is selected. */
export const isChildrenSelected = (state: RootState, id: string): boolean =>
  getAllAncestorsOfSelectedElements(state.watchface.present).includes(id)
