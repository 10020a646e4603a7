import { Dialog } from '@base-ui/react/dialog'
import { useDeferredValue, useEffect } from 'react'
import { closeStyleSetEditor } from '../../command/styleSetCommands'
import { ButtonMediumPrimary } from '../../controls/Button'
import { CutText } from '../../controls/CutText'
import { classes } from '../../controls/classes'
import { Popup } from '../../controls/dialog/Popup'
import { Shortcut } from '../../controls/Shortcut'
import { getPreviewData } from '../../data/previewData'
import { FacePreview } from '../../face/FacePreview'
import { isStyleGroupInfo } from '../../model/styles/styleGroups'
import { useAppDispatch, useAppSelector, useAppStore } from '../../store/hooks'
import { getPreviewHeight, getProfileType, getProjectShape } from '../../store/select/settings'
import { getStyleGroupName } from '../../store/select/styleGroupNames'
import { getStyleGroupSelectedGroup } from '../../store/select/styleGroups'
import { SelectAllShortcut } from '../../store/shortcutRecords'
import { rebaseKeyboard } from '../../store/shortcuts'
import { selectAllStyleGroups } from '../../store/watchface/styleGroupSelection'
import { ColorOptions } from './ColorOptions'
import { SetCommands } from './SetCommands'
import { SetList } from './SetList'
import { SetTabs } from './SetTabs'
import { StyleOptions } from './StyleOptions'
import styles from './StyleSetEditor.module.css'

const STAGE_WIDTH = 146

/** All choices that the wearer will have, and the face as it looks with the current ones. */
export function StyleSetEditor() {
  const store = useAppStore()
  const open = useAppSelector(getStyleGroupSelectedGroup)
  const content = (
    <div className={styles.editor}>
      <Keys />
      <aside className={styles.sets}>
        <Dialog.Title className={styles.title}>Customization Editor</Dialog.Title>
        <SetList />
        <SetCommands />
      </aside>
      <div className={styles.looks}>
        <Stage />
        <SetTabs />
        {!open && <p className={styles.empty}>No styles</p>}
        {open && (isStyleGroupInfo(open) ? <StyleOptions key={open.id} id={open.id} /> : <ColorOptions />)}
        <div className={styles.buttons}>
          <ButtonMediumPrimary onClick={() => closeStyleSetEditor(store)}>OK</ButtonMediumPrimary>
        </div>
      </div>
    </div>
  )
  return <Popup isFilled size="max" ESCBlockable bottom={null} content={content} />
}

/** The dialog takes all keys for itself, so the keys of the rows come before it. */
function Keys() {
  const dispatch = useAppDispatch()
  useEffect(() => {
    dispatch(rebaseKeyboard('styleGroup'))
  }, [dispatch])
  return (
    <Shortcut name="styleGroup" shortcuts={[SelectAllShortcut]} callback={() => dispatch(selectAllStyleGroups())} />
  )
}

function Stage() {
  const profile = useAppSelector(getProfileType)
  const shape = useAppSelector(getProjectShape)
  const height = useAppSelector(state => getPreviewHeight(state, STAGE_WIDTH))
  const name = useAppSelector(state => getStyleGroupName(state, getStyleGroupSelectedGroup(state)?.id ?? ''))
  // The dialog stands before its pictures are drawn.
  const isDrawn = useDeferredValue(true, false)
  return (
    <figure className={styles.stage}>
      <div className={classes(styles.face, shape === 'circle' && styles.round)} style={{ width: STAGE_WIDTH, height }}>
        {isDrawn && (
          <FacePreview
            width={STAGE_WIDTH}
            deviceShape={shape}
            moment={getPreviewData(profile)}
            isAlwaysOn={false}
            ignoresLanguage
            isStill
          />
        )}
      </div>
      <figcaption>
        <CutText text={name} className={styles.name} />
      </figcaption>
    </figure>
  )
}
