import type { PayloadAction } from '@reduxjs/toolkit'
import type { PropertyUpdateInfo } from '../../../share/types/propertyChange'
import { switchProgressBar } from '../../model/edits/progressBarSwitch'
import { switchActionType } from '../../model/edits/tapActionSwitch'
import { disableChildAction, disableParentAction } from '../../model/scene/tapActionRules'
import { createEdits, findScene, findSelectedElements } from './createEdits'
import { forSelected } from './propertyChanges'

/** Changes of an element's kind, which bring back the earlier settings of the new kind. */
const kindEdits = createEdits({
  switchProgressBarType(state, { payload }: PayloadAction<PropertyUpdateInfo<'progressBarType'>>) {
    switchProgressBar(findScene(state), payload)
  },
  setActionTypeProperty: forSelected(switchActionType),
  disableParentActions(state) {
    for (const element of findSelectedElements(state)) {
      disableParentAction(findScene(state), element)
    }
  },
  disableChildrenActions(state) {
    for (const element of findSelectedElements(state)) {
      if (element.type === 'group') {
        disableChildAction(element)
      }
    }
  },
})

export const kindReducer = kindEdits.reducer
export const { switchProgressBarType, setActionTypeProperty, disableParentActions, disableChildrenActions } =
  kindEdits.actions
