import { put } from 'redux-saga/effects'
import type { Element } from '../../../share/types/element'
import {
  createComplicationSlotElement,
  createComplicationSlotGroupElement,
} from '../../model/complications/complicationSlots'
import type { DefaultFonts } from '../../model/creation/defaultFonts'
import { createNewDigitalClockElement, createNewTextElement } from '../../model/creation/textMakers'
import { ColonElement, DateElement, IcuDateElement, TextElement } from '../../model/templates/elementTemplates'
import { getNextElementIndex } from '../../model/templates/newElement'
import { isAodMode } from '../../store/select/face'
import { getDefaultFont } from '../../store/select/settings'
import { moveToGroup } from '../../store/watchface/layerTree'
import {
  addColon,
  addComplicationSlot,
  addComplicationSlotGroup,
  addDate,
  addDigitalClock,
  addNewElement,
  addText,
} from '../../store/watchface/newLayers'
import { type Flow, select } from '../effects'
import { takeEvery } from '../takeActions'

/** Elements that show texts start with the project's fonts. */
export function* watchNewElements(): Flow {
  yield takeEvery(addText, () =>
    addElement((fonts, isHidden) => createNewTextElement(TextElement, fonts, isHidden, getNextElementIndex('text'))),
  )
  yield takeEvery(addColon, () =>
    addElement((fonts, isHidden) => {
      const colon = createNewTextElement(ColonElement, fonts, isHidden, getNextElementIndex('colon'))
      if (colon.categories.text) {
        colon.categories.text.visibility = false
      }
      return colon
    }),
  )
  yield takeEvery(addDate, ({ payload: { type } }) => {
    const template = type === 'icuDate' ? IcuDateElement : DateElement
    return addElement((fonts, isHidden) => createNewTextElement(template, fonts, isHidden, getNextElementIndex('date')))
  })
  yield takeEvery(addDigitalClock, ({ payload: { digitalClockTypes } }) =>
    addElement((fonts, isHidden) => createNewDigitalClockElement(digitalClockTypes, fonts, isHidden)),
  )
  yield takeEvery(addComplicationSlot, function* ({ payload }): Flow {
    const { type, position, parent: targetGroupId, autoPlacement } = payload
    const sourceElementsId = yield* addElement(
      (fonts, isHidden) => createComplicationSlotElement(type, fonts, isHidden, position),
      autoPlacement,
    )
    if (targetGroupId) {
      yield put(moveToGroup({ targetGroupId, sourceElementsId }))
    }
  })
  yield takeEvery(addComplicationSlotGroup, ({ payload: { type } }) =>
    addElement((fonts, isHidden) => createComplicationSlotGroupElement(type, fonts, isHidden), false),
  )
}

/** An element added in the always-on view is hidden in the normal one. Gives the new element's id. */
function* addElement(make: (fonts: DefaultFonts, isHidden: boolean) => Element, autoPlacement = true): Flow<string> {
  const element = make(yield* select(getDefaultFont), yield* select(isAodMode))
  yield put(addNewElement({ element, autoPlacement }))
  return element.id
}
