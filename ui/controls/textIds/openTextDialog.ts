import { openDialog } from '../../store/dialogs'
import type { AppStore } from '../../store/rootReducer'
import { getUserTextsById } from '../../store/select/texts'
import { updateUserStringResource } from '../../store/stringResource'

/** Opens one of the designer's texts with its translations; a new one without an ID. */
export function openTextDialog({ dispatch, getState }: AppStore, id?: string): void {
  const texts = getUserTextsById(getState())
  dispatch(
    openDialog('AddNewOrEditIdDialog', {
      title: id === undefined ? 'Add new ID' : 'Edit ID',
      textId: id,
      userTextIds: Object.keys(texts),
      stringResourceById: id === undefined ? undefined : texts[id],
      handleUpdateId: (changed, text) => dispatch(updateUserStringResource({ [changed]: text })),
    }),
  )
}
