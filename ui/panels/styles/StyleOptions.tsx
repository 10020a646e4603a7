import { type MouseEvent, memo, useDeferredValue, useState } from 'react'
import { chooseStyleOption, previewMenu } from '../../command/styleSetCommands'
import { classes } from '../../controls/classes'
import { ContextualMenu } from '../../controls/menu/ContextualMenu'
import { getPreviewData } from '../../data/previewData'
import { loadable } from '../../desktop/files'
import { FacePreview } from '../../face/FacePreview'
import { changeContextualMenuState } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector, useAppStore, useStateValue } from '../../store/hooks'
import { getPreviewHeight, getProfileType, getProjectShape } from '../../store/select/settings'
import {
  getElementsWithContainers,
  getSelectedStyleItemIndex,
  getStyleGroupInfoByGroupId,
  getStyleGroupItemMaxCount,
} from '../../store/select/styleGroups'
import { OptionGrid, OptionName } from './OptionGrid'
import styles from './OptionGrid.module.css'
import { isWithin } from './pickRow'

const MENU_ID = 'styleGroupTabMenu'
const PREVIEW_WIDTH = 97

/** The options of a set as the wearer sees them: a picture of the designer's own, or the elements in the style. */
export function StyleOptions({ id }: { id: string }) {
  const dispatch = useAppDispatch()
  const count = useAppSelector(state => getStyleGroupItemMaxCount(state, id))
  const chosen = useAppSelector(state => getSelectedStyleItemIndex(state, id))
  const openMenu = (event: MouseEvent) => {
    event.preventDefault()
    if (isWithin(event)) {
      dispatch(changeContextualMenuState({ id: MENU_ID, x: event.pageX, y: event.pageY }))
    }
  }
  return (
    <OptionGrid chosen={chosen} onContextMenu={openMenu}>
      {Array.from({ length: count }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an option is known by its place
        <StyleOption key={index} id={id} index={index} isChosen={index === chosen} />
      ))}
      <ContextualMenu popupId={MENU_ID} menuInfos={previewMenu} />
    </OptionGrid>
  )
}

type StyleOptionProps = { id: string; index: number; isChosen: boolean }

const StyleOption = memo(function StyleOption({ id, index, isChosen }: StyleOptionProps) {
  const store = useAppStore()
  const picture = useAppSelector(state => getStyleGroupInfoByGroupId(state, id)?.styleOptions[index]?.stylePreviews)
  const shape = useAppSelector(getProjectShape)
  const height = useAppSelector(state => getPreviewHeight(state, PREVIEW_WIDTH))
  const [missing, setMissing] = useState<string>()
  // The dialog stands before its pictures are drawn.
  const isDrawn = useDeferredValue(true, false)
  const choose = () => chooseStyleOption(store, id, index)
  return (
    <li>
      <button type="button" aria-pressed={isChosen} className={styles.option} onClick={choose} onContextMenu={choose}>
        <span
          aria-hidden="true" // or the texts of the face would stand in the button's name
          className={classes(styles.view, shape === 'circle' && styles.round)}
          style={{ width: PREVIEW_WIDTH, height }}
        >
          {picture && picture.path !== missing ? (
            <img alt="" src={loadable(picture.path)} onError={() => setMissing(picture.path)} />
          ) : (
            isDrawn && <Drawing id={id} index={index} />
          )}
        </span>
        <OptionName id={id} index={index} />
      </button>
    </li>
  )
})

const Drawing = memo(function Drawing({ id, index }: Omit<StyleOptionProps, 'isChosen'>) {
  const profile = useAppSelector(getProfileType)
  const shape = useAppSelector(getProjectShape)
  const elementIds = useStateValue(state => getElementsWithContainers(state, id))
  return (
    <FacePreview
      width={PREVIEW_WIDTH}
      deviceShape={shape}
      moment={getPreviewData(profile)}
      styleIndex={index}
      elementIds={elementIds}
      isAlwaysOn={false}
      ignoresConditions
      ignoresTheme
      ignoresLanguage
      isStill
    />
  )
})
