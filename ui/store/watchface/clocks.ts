/*
 * Builds the reducer and the actions that edit the selected clocks and dates. A reducer looks up
 * the selected elements in the current scene and hands them with the payload to a helper of the
 * model, or writes the time zone itself. The id of the element in turn is put in after the
 * payload's own fields, so it wins, and one action serves a whole selection.
 */
import type { PayloadAction } from '@reduxjs/toolkit'
import type { CategoryKey } from '../../../share/types/category'
import type { PropertyChange } from '../../../share/types/propertyChange'
import { updatePropertyInfo } from '../../model/edits/propertyUpdates'
import {
  type TimeSourceChange,
  updateDigitalClockPropertyInfo,
  updateIcuFormatPropertyInfo,
  updateTimeSourcePropertyInfo,
} from '../../model/edits/textUpdates'
import { getProperty } from '../../model/elements/elementProperties'
import {
  isElementAnalogClock,
  isElementAnalogHandCustom,
  isElementDigitalClock,
  isElementDigitalClockGroup,
  isElementIcuDate,
} from '../../model/elements/elementTypes'
import { handleUpdateExpression } from '../../model/elements/expressions'
import { getChildrenElements } from '../../model/tree/sceneLookup'
import { createEdits, findScene, findSelectedElements } from './createEdits'

/** Per cent that are added to the opacity: a colon shows in the first half of each second. */
const BLINK_EXPRESSION = '[MSEC] < 500? 0 : -100'

/** Edits of clocks and dates. The texts that follow from their settings are written at once. */
const clockEdits = createEdits({
  setCurrentElementsIcuFormatProperty(state, { payload }: PayloadAction<PropertyChange<'date', 'icuFormat'>>) {
    for (const element of findSelectedElements(state)) {
      updateIcuFormatPropertyInfo(findScene(state), element, { ...payload, id: element.id })
    }
  },
  setCurrentElementsTimeSourceProperty(state, { payload }: PayloadAction<TimeSourceChange>) {
    for (const element of findSelectedElements(state).filter(isElementIcuDate)) {
      updateTimeSourcePropertyInfo(findScene(state), element, { ...payload, id: element.id })
    }
  },
  setCurrentElementsDigitalClockProperty(state, { payload }: PayloadAction<PropertyChange<'digitalClockType'>>) {
    const scene = findScene(state)
    for (const element of findSelectedElements(state)) {
      // A group stores the setting itself and its clocks get it too, in one action. A lone clock
      // goes through the loop below as a list of one, and an element that is neither gives an
      // empty list.
      const isGroup = isElementDigitalClockGroup(element)
      if (isGroup) {
        updatePropertyInfo(scene, { ...payload, id: element.id })
      }
      for (const clock of (isGroup ? getChildrenElements(element) : [element]).filter(isElementDigitalClock)) {
        updateDigitalClockPropertyInfo(scene, clock, { ...payload, id: clock.id })
      }
    }
  },
  setCurrentElementsBlinkEffectProperty(state, { payload }: PayloadAction<PropertyChange<CategoryKey, 'blinkEffect'>>) {
    const value = payload.propValue ? BLINK_EXPRESSION : undefined
    for (const element of findSelectedElements(state)) {
      const { id } = element
      // An element without the property gets neither the flag nor the expression. The expression
      // goes to the colour, not to the property that was switched, and switching the effect off
      // passes undefined in its place.
      if (getProperty(element, payload.category, payload.propName)) {
        updatePropertyInfo(findScene(state), { ...payload, id })
        handleUpdateExpression(element, { id, category: 'color', propName: 'color', value })
      }
    }
  },
  setCurrentAnalogClockTimezone(state, { payload }: PayloadAction<{ timeZone: string }>) {
    for (const element of findSelectedElements(state)) {
      // A selected clock passes the zone to itself and its children, a hand selected on its own
      // takes it alone, and other elements give an empty list. Parts without a rotation are
      // skipped.
      const clock = isElementAnalogClock(element) ? [element, ...element.child] : []
      for (const { categories } of isElementAnalogHandCustom(element) ? [element] : clock) {
        if (categories.rotation) {
          categories.rotation.properties.timezone.value = payload.timeZone
        }
      }
    }
  },
})

export const clockReducer = clockEdits.reducer
export const {
  setCurrentElementsIcuFormatProperty,
  setCurrentElementsTimeSourceProperty,
  setCurrentElementsDigitalClockProperty,
  setCurrentElementsBlinkEffectProperty,
  setCurrentAnalogClockTimezone,
} = clockEdits.actions
