import { Trash2 } from 'lucide-react'
import { useEffect, useRef } from 'react'
import { ButtonTextSmall, IconButton, LinkButton } from '../../controls/Button'
import { DrawnRows } from '../../controls/DrawnRows'
import { Form, FormGap, FormTitle, WideLine } from '../../controls/dialog/Form'
import { Tooltip } from '../../controls/Tooltip'
import { openTextDialog } from '../../controls/textIds/openTextDialog'
import { useAppDispatch, useAppSelector, useAppStore } from '../../store/hooks'
import type { AppStore } from '../../store/rootReducer'
import { retrieveActiveStringResourcesId } from '../../store/select/build'
import { getUserStringResourceValue, getUserTextsById } from '../../store/select/texts'
import { removeUserStringResource, updateUserStringResource } from '../../store/stringResource'
import styles from './Settings.module.css'
import { exportTexts, importTexts } from './textArchives'

const ROW_HEIGHT = 28

/** The project's own texts, which go to a translator and come back. */
export function DataSetting() {
  const store = useAppStore()
  const ids = Object.keys(useAppSelector(getUserTextsById))
  const used = useAppSelector(retrieveActiveStringResourcesId)
  const scrollArea = useRef<HTMLDivElement>(null)
  useEffect(() => completeTexts(store), [store])
  return (
    <>
      <Form>
        <FormTitle>Text ID</FormTitle>
        <WideLine>
          <ButtonTextSmall onClick={() => openTextDialog(store)}>Add new</ButtonTextSmall>
          <ButtonTextSmall onClick={() => void importTexts(store)}>Import</ButtonTextSmall>
          <ButtonTextSmall onClick={() => void exportTexts(store)}>Export</ButtonTextSmall>
        </WideLine>
        <FormGap />
      </Form>
      <div ref={scrollArea} className={styles.scrolled}>
        <DrawnRows
          rows={ids.map(id => ({ id }))}
          rowHeight={ROW_HEIGHT}
          scrollArea={scrollArea}
          drawRow={({ id }) => <TextIdRow id={id} isUsed={used.includes(id)} />}
        />
      </div>
    </>
  )
}

function TextIdRow({ id, isUsed }: { id: string; isUsed: boolean }) {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  return (
    <Tooltip title="Text ID is in use" open={isUsed}>
      <div className={styles.id}>
        <LinkButton className={styles.idName} onClick={() => openTextDialog(store, id)}>
          {id}
        </LinkButton>
        {!isUsed && (
          <IconButton label={`Delete ${id}`} onClick={() => dispatch(removeUserStringResource(id))}>
            <Trash2 className="icon s14" />
          </IconButton>
        )}
      </div>
    </Tooltip>
  )
}

/** Adds an empty default text to those that have none. */
function completeTexts({ dispatch, getState }: AppStore): void {
  const texts = getUserTextsById(getState())
  const defaults = getUserStringResourceValue(getState()).default
  if (Object.keys(texts).some(id => !Object.hasOwn(defaults, id))) {
    dispatch(updateUserStringResource(texts))
  }
}
