import type { UnknownAction } from '@reduxjs/toolkit'
import type { Element } from '../../../share/types/element'
import { STYLE_OPTION_STRING_RESOURCE_ID } from '../../data/texts/systemTexts'
import { isElementMask } from '../../model/elements/elementTypes'
import { getStyle } from '../../model/styles/elementStyles'
import { getOwnResource, getResourceRef } from '../../model/styles/shownResource'
import { isStyleGroupInfo, keepMembers } from '../../model/styles/styleGroups'
import type { RootState } from '../../store/rootReducer'
import { getDialogVisibility } from '../../store/select/editor'
import { findElementById, getAllElements, getWaitingElements } from '../../store/select/face'
import {
  getSelectedStyleItemIndexes,
  getSelectedStyleItemMajorityIndex,
  getStyleGroupItemMaxCount,
} from '../../store/select/styleGroups'
import { getRawStyleGroups, getSavedStyleIndex, getValidStyleGroups } from '../../store/select/styles'
import { setResourceReferenceInfo } from '../../store/watchface/media'
import { setStyleGroupSelectedItemIndex, setStyleOptionsStringResId } from '../../store/watchface/styleChoices'
import {
  clearStyleGroupSelectedElement,
  setStyleGroupSelectedGroupIndex,
} from '../../store/watchface/styleGroupSelection'
import { addStyleGroup, setStyleGroups } from '../../store/watchface/styleGroups'

// Each function lists the actions that bring the style sets in step with the face again: none, as a rule.

/**
 * Each element with a choice of styles is in one set, also while it is hidden or its slot shows another layout. An
 * element that has become the shape of a mask has no choice any more.
 */
export function findMemberCorrections(state: RootState): UnknownAction[] {
  const styled: Record<string, Element> = {}
  const corrections: UnknownAction[] = []
  const all = getAllElements(state)
  const shapes = new Set(all.filter(isElementMask).map(({ clipper }) => clipper))
  for (const element of all) {
    if (shapes.has(element.id)) {
      if (getSavedStyleIndex(element) > 0 || getResourceRef(element) !== getOwnResource(element)) {
        corrections.push(setResourceReferenceInfo({ id: element.id, type: 'style', value: 0 }))
      }
    } else if (getStyle(element)) {
      styled[element.id] = element
    }
  }
  const stored = getRawStyleGroups(state)
  const others = getWaitingElements(state)
  const kept = keepMembers(stored, id => Object.hasOwn(styled, id) || others.has(id))
  if (kept !== stored) {
    corrections.push(setStyleGroups(kept))
  }
  const members = new Set(kept.filter(isStyleGroupInfo).flatMap(({ elements }) => elements))
  const added = Object.keys(styled).filter(id => !members.has(id))
  return [...corrections, ...added.map(id => addStyleGroup({ elements: [id] }))]
}

/** An undo must not bring back sets whose elements are gone. */
export function findGoneMembers(state: RootState): UnknownAction[] {
  const ids = new Set(getAllElements(state).map(({ id }) => id))
  const others = getWaitingElements(state)
  const stored = getRawStyleGroups(state)
  const kept = keepMembers(stored, id => ids.has(id) || others.has(id))
  return kept === stored ? [] : [setStyleGroups(kept)]
}

/** An undo or redo also brings back the selection of the sets' editor, which has been closed since. */
export function findOldSelection(state: RootState): UnknownAction[] {
  const { selectedElements, selectedGroupIndex, selectionStart } = state.watchface.present.styleGroup
  const hasNone = selectedElements.length === 0 && selectedGroupIndex === 0 && selectionStart.id === ''
  return hasNone || getDialogVisibility('StyleGroupDialog')(state)
    ? []
    : [clearStyleGroupSelectedElement(), setStyleGroupSelectedGroupIndex(0)]
}

/** The elements of a set all show the same style, and it is one that the set has. */
export function findStyleCorrections(state: RootState): UnknownAction[] {
  const { selectionStart } = state.watchface.present.styleGroup
  return getValidStyleGroups(state)
    .filter(isStyleGroupInfo)
    .flatMap(({ id, styleOptions }) => {
      const corrections: UnknownAction[] = []
      const maxCount = getStyleGroupItemMaxCount(state, id)
      const keptCount = countStoredStyles(state, id)
      const isNamed = styleOptions
        .slice(keptCount)
        .some(option => option.stringResId !== STYLE_OPTION_STRING_RESOURCE_ID)
      if (isNamed && selectionStart.id === id) {
        corrections.push(setStyleOptionsStringResId({ maxCount: keptCount, groupId: id }))
      }
      const majority = getSelectedStyleItemMajorityIndex(state, id)
      const index = majority < maxCount ? majority : 0
      if (getSelectedStyleItemIndexes(state, id).some(shown => shown !== index)) {
        corrections.push(setStyleGroupSelectedItemIndex({ id, index }))
      }
      return corrections
    })
}

/** Options keep their names also while the elements that have them are hidden, or wait with another layout of a slot. */
function countStoredStyles(state: RootState, groupId: string): number {
  const waiting = getWaitingElements(state)
  const group = getRawStyleGroups(state).find(({ id }) => id === groupId)
  const members = isStyleGroupInfo(group) ? group.elements.map(id => waiting.get(id) ?? findElementById(state, id)) : []
  return Math.max(0, ...members.map(element => (element && getStyle(element)?.length) ?? 0))
}
