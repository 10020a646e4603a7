import { MAX_LABEL_NAME_LENGTH } from '../../share/constant/limits'
import { openDialog } from '../store/dialogs'
import { dispatchUndoable } from '../store/dispatchUndoable'
import type { AppStore } from '../store/rootReducer'
import { getAllElements } from '../store/select/face'
import { renameElement } from '../store/watchface/layerStates'

const TOO_LONG = `The value is too long. It should be less than ${MAX_LABEL_NAME_LENGTH} characters.`

/** `typed` is the text from the layer's row. Blanks alone and the same name again change nothing. */
export function renameLayer({ dispatch, getState }: AppStore, id: string, typed: string): void {
  const element = getAllElements(getState()).find(element => element.id === id)
  if (!element || !typed.trim() || typed === element.name) {
    return
  }
  if (typed.length > MAX_LABEL_NAME_LENGTH) {
    dispatch(openDialog('WarningDialog', { msg: TOO_LONG }))
  } else {
    dispatchUndoable(dispatch, renameElement({ id, name: typed }))
  }
}
