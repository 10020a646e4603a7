/*
 * Checks which texts end up in a package. A face is opened with three tap openers, the store is
 * filled through the same actions that the editor dispatches, and getPackageTexts is read twice:
 * once with every text present, and again after the label and a style group have lost theirs. The
 * steps build on one store, so their order counts.
 */
import { expect, test } from 'vitest'
import { createStyleGroup } from '../../model/styles/styleGroups'
import { make } from '../../model/testScene'
import { setAppLabel } from '../build'
import { setProjectName } from '../projects'
import { removeUserStringResource, updateUserStringResource } from '../stringResource'
import { openTestFace } from '../testStore'
import { renameStyleGroupElement, setStyleGroups } from '../watchface/styleGroups'
import { getPackageTexts } from './build'

/** An element that opens an app by a tap. The designer has named the app. */
function makeOpener(id: string, stringResId: string, enabled = true, type = 'custom') {
  const element = make(id)
  const value = { type: 'openApp', value: { type, stringResId } }
  Object.assign(element.categories.action?.properties ?? {}, { enabled: { value: enabled }, action: { value } })
  return element
}

test('the package gets the texts that the face uses, in each language', () => {
  const store = openTestFace([
    makeOpener('a', 'ID_RADIO'),
    makeOpener('b', 'ID_SWITCHED_OFF', false),
    makeOpener('c', 'ID_OF_THE_SYSTEM', true, 'system'),
  ])
  // ID_SWITCHED_OFF belongs to a disabled action, ID_OF_THE_SYSTEM to an app of type 'system', and
  // ID_UNUSED to nothing. All three have texts, so only the selection can keep them out.
  const ids = ['ID_RADIO', 'ID_SWITCHED_OFF', 'ID_OF_THE_SYSTEM', 'ID_FACE', 'ID_SET', 'ID_GOLD', 'ID_UNUSED']
  const localizationArray = [{ langLoc: 'ko', value: 'ko' }]
  store.dispatch(
    updateUserStringResource(Object.fromEntries(ids.map(id => [id, { defaultValue: 'Text', localizationArray }]))),
  )
  store.dispatch(setAppLabel({ stringResId: 'ID_FACE' }))
  store.dispatch(setStyleGroups([{ ...createStyleGroup(['a'], 1), id: 'set', stringResId: 'ID_SET' }]))
  store.dispatch(renameStyleGroupElement({ id: 'set', name: 'ID_GOLD', styleGroupOptionIndex: 9 }))

  const { default: texts, ko } = getPackageTexts(store.getState())
  const used = ['ID_RADIO', 'ID_FACE', 'ID_SET', 'ID_GOLD']
  expect(Object.keys(texts)).toEqual([...used, 'app_name', 'watchface_title', 'title_runtime'])
  // The title and the runtime's name exist in the default language alone; a translation of the
  // label brings just app_name.
  expect(Object.keys(ko ?? {})).toEqual([...used, 'app_name'])

  store.dispatch(setProjectName({ projectName: 'Face', isSaveAs: false }))
  store.dispatch(setAppLabel({ stringResId: 'ID_DELETED' }))
  store.dispatch(removeUserStringResource('ID_SET'))
  // The label's ID has no text, so the project's name steps in, while the removed ID_SET stands
  // for itself.
  expect(getPackageTexts(store.getState()).default).toMatchObject({ app_name: 'Face', ID_SET: 'ID_SET' })
})
