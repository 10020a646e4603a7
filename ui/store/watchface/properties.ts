import type { PayloadAction } from '@reduxjs/toolkit'
import type { CategoryKey } from '../../../share/types/category'
import type { Element } from '../../../share/types/element'
import type { PropertyUpdateInfo } from '../../../share/types/propertyChange'
import type { GyroAxis, GyroTilt } from '../../../share/types/propertyValues'
import { updateElementPropertyValue, updatePropertyInfo, updateRangeValue } from '../../model/edits/propertyUpdates'
import { getGyroProperty } from '../../model/elements/elementAccessors'
import { getCategoryOf } from '../../model/elements/elementProperties'
import { type ExpressionChange, type ExpressionUpdate, handleUpdateExpression } from '../../model/elements/expressions'
import { getAllAnimationId } from '../../model/scene/elementRules'
import { createEdits, findElement, findElements, findScene, findSelectedElements } from './createEdits'
import { forSelected } from './propertyChanges'

type GyroRange = {
  id: string
  type: 'x' | 'y'
  rangeType: 'negative' | 'positive'
  property: keyof GyroTilt
  value: number
}

type ExpandedState = { id: string; category: CategoryKey; propValue: boolean }

/** Edits of any property by its name, and of whole categories. */
const propertyEdits = createEdits({
  setProperty(state, { payload }: PayloadAction<PropertyUpdateInfo>) {
    updatePropertyInfo(findScene(state), payload)
  },
  setMultipleProperty(state, { payload }: PayloadAction<PropertyUpdateInfo[]>) {
    for (const info of payload) {
      updatePropertyInfo(findScene(state), info)
    }
  },
  setCurrentElementsProperty: forSelected(updatePropertyInfo),
  setExpressionProperty(state, { payload }: PayloadAction<ExpressionUpdate>) {
    handleUpdateExpression(findElement(state, payload.id), payload)
  },
  setCurrentElementsExpressionProperty(state, { payload }: PayloadAction<ExpressionChange>) {
    for (const element of findSelectedElements(state)) {
      handleUpdateExpression(element, { ...payload, id: element.id })
    }
  },
  setIsExpanded(state, { payload }: PayloadAction<ExpandedState | ExpandedState[]>) {
    const changes = [payload].flat()
    const elements = findElements(
      state,
      changes.map(({ id }) => id),
    )
    for (const [index, { category: key, propValue }] of changes.entries()) {
      const category = getCategoryOf(elements[index] as Element, key)
      if (category) {
        category.isExpanded = propValue
      }
    }
  },
  setIsCategoryEnabled(state, { payload }: PayloadAction<{ id: string; category: CategoryKey; enabled: boolean }>) {
    enableCategory(findElement(state, payload.id), payload.category, payload.enabled)
  },
  setCurrentElementsCategoryEnabled(
    state,
    { payload }: PayloadAction<{ category: CategoryKey; isEnabled: (id: string) => boolean }>,
  ) {
    for (const element of findSelectedElements(state)) {
      enableCategory(element, payload.category, payload.isEnabled(element.id))
    }
  },
  setRangeValue(state, { payload }: PayloadAction<PropertyUpdateInfo<'range', 'min' | 'max' | 'value'>>) {
    updateRangeValue(findScene(state), payload)
  },
  setCurrentElementsRangeValue: forSelected(updateRangeValue),
  updateGyroAxisEnabled(state, { payload }: PayloadAction<{ id: string; type: 'x' | 'y'; value: boolean }>) {
    const axis = findGyroAxis(findElement(state, payload.id), payload.type)
    if (axis) {
      axis.enabled = payload.value
    }
  },
  updateGyroAxis(state, { payload }: PayloadAction<GyroRange>) {
    const axis = findGyroAxis(findElement(state, payload.id), payload.type)
    if (axis) {
      axis[payload.rangeType][payload.property] = payload.value
    }
  },
  setAllAnimationPlayState(state, { payload }: PayloadAction<{ isPlay: boolean }>) {
    const scene = findScene(state)
    const ids: string[] = []
    getAllAnimationId(scene, ids)
    for (const id of ids) {
      updateElementPropertyValue(scene, id, 'animation', 'isPlay', payload.isPlay)
    }
  },
  setMultimediaFrameCount(state, { payload }: PayloadAction<{ id: string; frameCount: number }>) {
    const frameCount = findElement(state, payload.id).categories.multimedia?.properties.frameCount
    if (frameCount) {
      frameCount.value = payload.frameCount
    }
  },
})

function enableCategory(element: Element, name: CategoryKey, isEnabled: boolean): void {
  const category = getCategoryOf(element, name)
  if (category) {
    category.enabled = isEnabled
  }
}

const findGyroAxis = (element: Element, type: 'x' | 'y'): GyroAxis | undefined => getGyroProperty(element, type)?.value

export const propertyReducer = propertyEdits.reducer
export const {
  setProperty,
  setMultipleProperty,
  setCurrentElementsProperty,
  setExpressionProperty,
  setCurrentElementsExpressionProperty,
  setIsExpanded,
  setIsCategoryEnabled,
  setCurrentElementsCategoryEnabled,
  setRangeValue,
  setCurrentElementsRangeValue,
  updateGyroAxisEnabled,
  updateGyroAxis,
  setAllAnimationPlayState,
  setMultimediaFrameCount,
} = propertyEdits.actions
