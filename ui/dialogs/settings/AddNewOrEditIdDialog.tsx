import { useEffect, useEffectEvent } from 'react'
import { Popup } from '../../controls/dialog/Popup'
import { useDraft } from '../../controls/dialog/useDraft'
import { Fault } from '../../controls/fields/Fault'
import { TextField } from '../../controls/fields/TextField'
import { initStringResourceByIdInfo } from '../../data/texts/stringResources'
import { type DialogProps, openDialog } from '../../store/dialogs'
import { useAppStore } from '../../store/hooks'
import { beginDraft } from '../../store/openDrafts'
import { isSystemStringResource } from '../../store/select/texts'
import { LocalizationList } from './LocalizationList'
import styles from './Settings.module.css'
import { findTextFault, findTextIdFault, isSameText } from './textIdRules'

/** A text of the project, in every language that it needs. Whoever opens the dialog keeps the answer. */
export function AddNewOrEditIdDialog({ options, onClose }: DialogProps<'AddNewOrEditIdDialog'>) {
  const { title, userTextIds, handleUpdateId, stringResourceById = initStringResourceByIdInfo() } = options
  const { dispatch, getState } = useAppStore()
  const { draft, change, read } = useDraft(() => ({ textId: options.textId ?? '', ...stringResourceById }))
  const idFault = findTextIdFault(draft.textId)
  const textFault = findTextFault(draft.defaultValue)
  const isReady = !idFault && !textFault && draft.textId.trim() !== '' && draft.defaultValue.trim() !== ''

  const hasChanged = useEffectEvent(() => !isSameText(read(), stringResourceById))
  useEffect(() => beginDraft(() => hasChanged()), [])

  const close = (isConfirmed: boolean) => {
    const { textId, ...text } = read()
    if (isConfirmed && !isSameText(text, stringResourceById)) {
      const isTaken = isSystemStringResource(getState(), textId) || userTextIds.includes(textId)
      if (title === 'Add new ID' && isTaken) {
        dispatch(openDialog('WarningDialog', { msg: 'ID already exists' }))
        return
      }
      handleUpdateId(textId, text)
    }
    onClose()
  }
  const submit = () => isReady && close(true)
  const content = (
    <>
      <TextField
        title="ID"
        clearButton
        disabled={title === 'Edit ID'}
        fault={idFault}
        values={[draft.textId]}
        onChangeDynamic={textId => change({ textId })}
        onSubmit={submit}
      />
      <Fault className={styles.wrong} text={idFault} />
      <TextField
        title="Default value"
        clearButton
        fault={textFault}
        values={[draft.defaultValue]}
        onChangeDynamic={defaultValue => change({ defaultValue })}
        onSubmit={submit}
      />
      <Fault className={styles.wrong} text={textFault} />
      <LocalizationList
        texts={draft.localizationArray}
        onChange={update => change({ localizationArray: update(read().localizationArray) })}
      />
    </>
  )
  return <Popup title={title} size="medium" cancelable okDisabled={!isReady} content={content} onClose={close} />
}
