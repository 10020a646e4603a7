import type { FontInfo } from '../../../share/types/propertyValues'
import { openFileSelector } from '../../desktop/fileSelector'
import { openDialog } from '../../store/dialogs'
import type { AppStore } from '../../store/rootReducer'
import { addFont } from '../../store/setting'
import { isFontNameTaken } from './fontOptions'

/** Has a font file chosen and brought into the project. The font is handed over when the page can draw with it. */
export function addFontFile({ dispatch, getState }: AppStore, onAddFont: (font: FontInfo) => void): void {
  const { files, state } = openFileSelector('font', false)
  const [file] = files
  if (state === 'noFile') {
    return
  }
  const name = file?.name.replace(/\.[^.]*$/, '') ?? ''
  if (!file || state === 'invalidType') {
    dispatch(openDialog('WarningDialog', { msg: 'Please check your file.' }))
  } else if (isFontNameTaken(getState(), name)) {
    dispatch(openDialog('WarningDialog', { msg: 'This font already exists.' }))
  } else {
    const onSuccess = (added: string, value: string) => onAddFont({ type: 'custom', name: added, value })
    dispatch(addFont({ id: file.name, name, path: file.path, onSuccess }))
  }
}
