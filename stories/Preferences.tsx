/*
 * Opens the preferences, the settings and the dialog for a single text over a store filled with
 * sample data. show sets the workspace, package name, texts and label, then runs the story's step,
 * which ends by opening a dialog for DialogWrapperGroup to draw. The texts in the store and those
 * passed as dialog options have the same shape, built by text.
 */
import { DEFAULT_LANGUAGES, LANGUAGE_LOCALES } from '../share/constant/locales'
import type { Plugin } from '../share/types/plugin'
import { DialogWrapperGroup } from '../ui/frame/dialogViews'
import { setAppLabel, setPackageName } from '../ui/store/build'
import { openDialog } from '../ui/store/dialogs'
import { setPluginList } from '../ui/store/plugin'
import { setWorkspacePath, togglePreviewGridVisibility } from '../ui/store/preferences'
import type { AppStore } from '../ui/store/rootReducer'
import { updateUserStringResource } from '../ui/store/stringResource'
import { WithFace } from './page/WithFace'

/**
 * Turns a map into a list: { fr: 'Chiffres' } becomes [{ langLoc: 'fr', value: 'Chiffres' }].
 * Without translations the list is empty, not absent.
 */
const text = (defaultValue: string, translated: Record<string, string> = {}) => ({
  defaultValue,
  localizationArray: Object.entries(translated).map(([langLoc, value]) => ({ langLoc, value })),
})
const TEXTS = {
  ID_APP_LABEL: text('Meridian'),
  ID_DIGITS: text('Digits', { de_DE: 'Ziffern', fr: 'Chiffres', it_IT: 'Cifre', pl_PL: 'Cyfry' }),
  ID_TIDE_HIGH: text('High tide'),
}
/**
 * The name serves as url too, which gives each plug-in a different one.
 */
const PLUGINS = ['Tide Tables', 'Moon over the Harbour, Extended Edition with Eclipses', 'Step Rings'].map(
  name => ({ name, version: '2.4.1', url: name, _active: true }) as Plugin,
)

/** Dialogs begin with the store's data, as in the application. */
const show = (prepare: (store: AppStore) => void) => (
  <WithFace
    prepare={store => {
      store.dispatch(setWorkspacePath({ workspacePath: '/home/mira/Olzara/workspace' }))
      store.dispatch(setPackageName('com.olzara.meridian'))
      // The label below is only the id of one of these texts, so they go in first.
      store.dispatch(updateUserStringResource(TEXTS))
      store.dispatch(setAppLabel({ stringResId: 'ID_APP_LABEL' }))
      prepare(store)
    }}
  >
    <DialogWrapperGroup />
  </WithFace>
)

export const Preferences = () =>
  show(({ dispatch }) => {
    // A toggle, so the outcome is the opposite of what the store began with.
    dispatch(togglePreviewGridVisibility())
    dispatch(setPluginList({ pluginList: PLUGINS }))
    dispatch(openDialog('PreferencesDialog'))
  })
export const Settings = () => show(({ dispatch }) => dispatch(openDialog('SettingDialog')))
export const Texts = () => show(({ dispatch }) => dispatch(openDialog('SettingDialog', { tabType: 'DATA' })))
export const ThousandTexts = () =>
  show(({ dispatch }) => {
    // Each key is its own translation, as in { de: 'de' }. Nine languages for a thousand texts
    // make nine thousand entries.
    const languages = Object.fromEntries(['de', 'fr', 'it', 'pl', 'sv', 'ko', 'ja', 'es', 'fi'].map(key => [key, key]))
    const many = Array.from({ length: 1000 }, (_, index) => [`ID_${index}`, text(`Text ${index}`, languages)])
    dispatch(updateUserStringResource(Object.fromEntries(many)))
    dispatch(openDialog('SettingDialog', { tabType: 'DATA' }))
  })
export const EditText = () =>
  show(({ dispatch }) =>
    dispatch(
      openDialog('AddNewOrEditIdDialog', {
        title: 'Edit ID',
        textId: 'ID_DIGITS',
        userTextIds: Object.keys(TEXTS),
        stringResourceById: TEXTS.ID_DIGITS,
        // The result is dropped, as the story needs nothing from it.
        handleUpdateId: () => {},
      }),
    ),
  )
export const EveryLanguage = () =>
  show(({ dispatch }) => {
    // The Set drops languages that are in both lists. Sorting works on the new array, so the
    // shared constants keep their order.
    const languages = [...new Set([...DEFAULT_LANGUAGES, ...LANGUAGE_LOCALES])].sort()
    dispatch(
      openDialog('AddNewOrEditIdDialog', {
        title: 'Edit ID',
        textId: 'ID_DIGITS',
        userTextIds: Object.keys(TEXTS),
        stringResourceById: text('Digits', Object.fromEntries(languages.map(language => [language, language]))),
        handleUpdateId: () => {},
      }),
    )
  })
/**
 * Unlike EditText, this passes no text to start from and an empty list of ids, so the id given
 * here cannot clash with one in it.
 */
export const AddText = () =>
  show(({ dispatch }) =>
    dispatch(
      openDialog('AddNewOrEditIdDialog', {
        title: 'Add new ID',
        textId: 'ID_MOON-PHASE',
        userTextIds: [],
        handleUpdateId: () => {},
      }),
    ),
  )
