import { Camera, ChevronDown, Moon, Pause, Play } from 'lucide-react'
import { useEffect, useRef } from 'react'
import { SCREENSHOT_TYPES, type ScreenshotType } from '../../../../share/constant/screenshots'
import { IconButton } from '../../../controls/Button'
import { CheckBoxWithValue } from '../../../controls/CheckBox'
import { CustomMenu } from '../../../controls/menu/CustomMenu'
import type { MenuLine } from '../../../controls/menu/menuLine'
import { CloseChildButton, MinimizeButton } from '../../../controls/WindowButtons'
import { dragBy, isFrameless } from '../../../desktop/windows'
import { setRunPreviewWindowVisibility } from '../../../store/editor/editor'
import { useAppDispatch, useAppSelector, useAppStore } from '../../../store/hooks'
import { isTimeLinePlaying } from '../../../store/select/editor'
import { isAodMode } from '../../../store/select/face'
import { getProfileType } from '../../../store/select/settings'
import { setIsAodEnabled } from '../../../store/watchface/layerStates'
import { togglePlay } from '../playTime'
import { ShapeList } from '../ShapeList'
import styles from './PreviewWindow.module.css'
import type { Preview } from './usePreview'

/** The part that moves the window and tells what it shows. An analysis and its map block all of it. */
export const PreviewHeader = ({ preview }: { preview: Preview }) => (
  <header>
    <TitleBar isBlocked={preview.isBlocked} />
    <div className={styles.controls}>
      <div className={styles.shape}>
        <ShapeList disabled={preview.isBlocked} />
      </div>
      <span className="spacer" />
      {preview.hasDevice && <ShowDevice {...preview} />}
      <CaptureButtons {...preview} />
      <span className={styles.split} />
      <AlwaysOnButton {...preview} />
      <PlayButton isBlocked={preview.isBlocked} />
    </div>
  </header>
)

function TitleBar({ isBlocked }: Pick<Preview, 'isBlocked'>) {
  const dispatch = useAppDispatch()
  const bar = useRef<HTMLDivElement>(null)
  const name = useAppSelector(getProfileType) === 'watch' ? 'Preview Watch Face' : 'Preview Window'
  const title = isBlocked ? 'AOD Analyzer' : name
  useEffect(() => (bar.current ? dragBy(bar.current) : undefined), [])
  useEffect(() => {
    // The host has found the window by its first title. Lists of windows and screen readers tell the new one, and where
    // the system draws the title bar, it stands there.
    if (bar.current) {
      bar.current.ownerDocument.title = isFrameless() ? name : title
    }
  }, [name, title])
  return (
    <div ref={bar} className={styles.title}>
      <span>{isFrameless() && title}</span>
      {isFrameless() && (
        <div className={styles.buttons}>
          <MinimizeButton />
          <CloseChildButton onClick={() => dispatch(setRunPreviewWindowVisibility('close'))} />
        </div>
      )}
    </div>
  )
}

const ShowDevice = ({ isBlocked, isOnDevice, setIsOnDevice, setScreenshot }: Preview) => (
  <CheckBoxWithValue
    title="Show Device"
    values={[isOnDevice]}
    disabled={isBlocked}
    onChange={isOn => {
      setIsOnDevice(isOn)
      setScreenshot(undefined)
    }}
  />
)

const TYPE_NAMES: Record<ScreenshotType, string> = {
  Icon: 'Icon',
  Screenshot: 'Screenshot',
  MaskedScreenshot: 'Masked Screenshot',
}

function CaptureButtons(preview: Preview) {
  const { isBlocked, isOnDevice, isCapturing, capture, screenshotTypes, setScreenshotTypes } = preview
  const isWatch = useAppSelector(getProfileType) === 'watch'
  const isOff = isBlocked || isOnDevice || isCapturing
  const chosen = useRef(screenshotTypes)
  chosen.current = screenshotTypes
  const toggle = (type: ScreenshotType) => {
    const others = chosen.current.filter(other => other !== type)
    if (others.length > 0) {
      setScreenshotTypes(chosen.current.includes(type) ? others : [...others, type])
    }
  }
  return (
    <div className={styles.capture}>
      <IconButton
        label="Capture"
        disabled={isOff}
        // At the press, the picture shows this moment.
        onPointerDown={({ button }) => button === 0 && void capture()}
        onClick={({ detail }) => detail === 0 && void capture()}
      >
        <Camera className="icon" />
      </IconButton>
      {isWatch && (
        <CustomMenu
          button={
            <IconButton label="Capture Type" disabled={isOff} className={styles.types}>
              <ChevronDown className="icon s12" />
            </IconButton>
          }
          menuInfos={SCREENSHOT_TYPES.map(
            (type): MenuLine => ({
              name: TYPE_NAMES[type],
              staysOpen: true,
              isChecked: () => chosen.current.includes(type),
              run: () => toggle(type),
            }),
          )}
        />
      )}
    </div>
  )
}

/** Milliseconds after a press, in which a second one is none. */
const GUARD_TIME = 360

function AlwaysOnButton({ isBlocked, setScreenshot }: Preview) {
  const dispatch = useAppDispatch()
  const isOn = useAppSelector(isAodMode)
  const pressedAt = useRef(Number.NEGATIVE_INFINITY)
  const toggle = () => {
    if (performance.now() - pressedAt.current > GUARD_TIME) {
      pressedAt.current = performance.now()
      setScreenshot(undefined)
      dispatch(setIsAodEnabled({ value: !isOn }))
    }
  }
  return (
    <IconButton label="Always-on State" isOn={isOn} disabled={isBlocked} onClick={toggle}>
      <Moon className="icon" />
    </IconButton>
  )
}

function PlayButton({ isBlocked }: Pick<Preview, 'isBlocked'>) {
  const store = useAppStore()
  const Icon = useAppSelector(isTimeLinePlaying) ? Pause : Play
  return (
    <IconButton
      label="Play/Pause Run Preview"
      disabled={isBlocked}
      className={styles.play}
      onClick={() => togglePlay(store)}
    >
      <Icon className="icon s14 full" />
    </IconButton>
  )
}
