/*
 * Connects the general colour picker to the canvas and adds the circular crop for profiles other
 * than 'mobile'. Colour and opacity are read through selectors that wrap the single canvas value
 * in a list, the form the picker expects. Changes go back with the current mode, so that they
 * reach the background of that mode.
 */
import { CheckBoxWithValue } from '../../controls/CheckBox'
import { createListSelector } from '../../store/createDocumentSelector'
import { openDialog } from '../../store/dialogs'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { getBgOpacityValue, getSceneBackground, isAodMode } from '../../store/select/face'
import { getIsCropped, getProfileType } from '../../store/select/settings'
import { setIsCropped } from '../../store/setting'
import { setBackgroundAlpha, setBackgroundRgbColor } from '../../store/watchface/colors'
import { ColorPicker } from './ColorPicker'
import styles from './ColorPicker.module.css'

/** The colour of the canvas itself, which has another one in the always-on mode. */
export function BackgroundColorSelector() {
  const dispatch = useAppDispatch()
  const aodMode = useAppSelector(isAodMode)
  const isPhone = useAppSelector(getProfileType) === 'mobile'
  // The key changes with the mode, so the picker is mounted anew and keeps neither an open dialog
  // nor the remembered text of the other mode's colour.
  return (
    <>
      <ColorPicker
        key={String(aodMode)}
        selector={getCanvasColors}
        opacitySelector={getCanvasOpacities}
        showApplyTheme={false}
        onChangeColor={color => dispatch(setBackgroundRgbColor({ color, isAodMode: aodMode }))}
        onChangeAlpha={alpha => dispatch(setBackgroundAlpha({ alpha, isAodMode: aodMode }))}
      />
      {!isPhone && <CircularCrop />}
    </>
  )
}

/**
 * The picker needs the very same list for an unchanged state; a plain `[color]` made on each call
 * would be a new one every time.
 */
const getCanvasColors = createListSelector([(state: RootState) => getSceneBackground(state)], color => [color])
const getCanvasOpacities = createListSelector([(state: RootState) => getBgOpacityValue(state)], opacity => [opacity])

/** The crop is a setting of the project, so it has no undo step. */
function CircularCrop() {
  const dispatch = useAppDispatch()
  const isCropped = useAppSelector(getIsCropped)
  // The crop is already off when the warning opens, so the dialog informs and doesn't ask. Turning
  // the crop on shows none.
  const change = (isWanted: boolean) => {
    dispatch(setIsCropped(isWanted))
    if (!isWanted) {
      dispatch(openDialog('WarningDialog', { msg: CROP_WARNING_MSG }))
    }
  }
  return (
    <div className={styles.ticked}>
      <CheckBoxWithValue title="Apply circular crop" values={[isCropped]} onChange={change} />
    </div>
  )
}

const CROP_WARNING_MSG =
  'Disabling circular crop may result in displaying unintended component on various devices. Please proceed with caution.'
