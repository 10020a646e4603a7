import type { Element } from '../../../share/types/element'
import type { ActionType, ElementAction, OpenAppValue } from '../../../share/types/propertyValues'
import { getActionEnabled, getActionValue } from '../../model/elements/elementAccessors'
import { createListSelector } from '../../store/createDocumentSelector'
import type { RootState } from '../../store/rootReducer'
import { selectAllValues, selectValues } from '../../store/select/selectedValues'
import { getSelectedElements } from '../../store/select/selection'
import { getActionInteractionValues, getActionTypeValues } from '../../store/select/tapActions'
import { setActionTypeProperty } from '../../store/watchface/kinds'
import { setCurrentElementsReferenceInfo } from '../../store/watchface/media'
import {
  setCurrentElementsCategoryEnabled,
  setCurrentElementsProperty,
  setProperty,
} from '../../store/watchface/properties'
import { type Edit, editProperty } from './edit'

/** An old file can hold the whole category switched off, and then the elements do nothing at a tap. */
export const tapAppliedEdit: Edit<boolean> = {
  getValues: selectAllValues(
    element => element.categories.action?.enabled !== false && getActionEnabled(element) === true,
  ),
  change: propValue => [
    ...(propValue ? [setCurrentElementsCategoryEnabled({ category: 'action', isEnabled: () => true })] : []),
    setCurrentElementsProperty({ category: 'action', propName: 'enabled', propValue }),
    ...(propValue ? [] : [setCurrentElementsReferenceInfo()]),
  ],
}

export const interactionEdit = editProperty('action', 'interaction', getActionInteractionValues)

/** Each element takes its own settings of that kind up again. */
export const actionTypeEdit: Edit<ActionType> = {
  getValues: getActionTypeValues,
  change: propValue => [setActionTypeProperty({ category: 'action', propName: 'actionType', propValue })],
}

export const setAction = (propValue: ElementAction) =>
  setCurrentElementsProperty({ category: 'action', propName: 'action', propValue })

// Apps that a tap opens

const readApp = (element: Element): OpenAppValue | undefined => {
  const action = getActionValue(element)
  return action?.type === 'openApp' ? action.value : undefined
}
const getApps = selectValues(readApp)

/** Opening a custom app takes more than its place in the list. */
const areCustomApps = (state: RootState): boolean => getApps(state).every(({ type }) => type === 'custom')

/** Each element keeps the rest of its own settings. */
const changeApps = (state: RootState, changes: Partial<OpenAppValue>) =>
  getSelectedElements(state).flatMap(element => {
    const action = getActionValue(element)
    if (action?.type !== 'openApp') {
      return []
    }
    const propValue = { ...action, value: { ...action.value, ...changes } }
    return [setProperty({ id: element.id, category: 'action', propName: 'action', propValue })]
  })

/** The entry among the apps for one that the designer names. */
export const CUSTOM_APP = 'custom'

/** The app of a tap: one of those of every watch, or "custom". */
export const appEdit: Edit<string> = {
  getValues: createListSelector([getApps], apps => apps.map(({ appId }) => appId)),
  change: (appId, state) => changeApps(state, { type: appId === CUSTOM_APP ? 'custom' : 'system', appId }),
}

/** A detail of custom apps. It is empty where the elements differ. */
const editCustomApp = (name: 'customAppId' | 'stringResId'): Edit<string> => ({
  getValues: createListSelector([getApps], ([first, ...others]) => {
    const isShared = [first, ...others].every(app => app?.type === 'custom' && app[name] === first?.[name])
    return [(isShared && first?.[name]) || '']
  }),
  change: (text, state) => changeApps(state, { type: 'custom', [name]: text.trim() }),
  isLocked: state => !areCustomApps(state),
})
export const customAppIdEdit = editCustomApp('customAppId')
/** The Text ID of what a screen reader says. */
export const appDescriptionEdit = editCustomApp('stringResId')
