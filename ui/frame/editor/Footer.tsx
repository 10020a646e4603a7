import { Maximize } from 'lucide-react'
import { useDeferredValue, useMemo } from 'react'
import { MAX_ZOOM, MIN_ZOOM } from '../../../share/constant/limits'
import { actualSizeCommand, fitInWindowCommand } from '../../command/viewCommands'
import { IconButton } from '../../controls/Button'
import { NumberField } from '../../controls/fields/NumberField'
import { runLine } from '../../controls/menu/menuLine'
import { changeZoomLevel, setAlignInWindow } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector, useAppStore } from '../../store/hooks'
import { getIsHandToolEnabled, getNotice, getZoomLevel } from '../../store/select/editor'
import styles from './EditorPage.module.css'

export function Footer() {
  const store = useAppStore()
  const changeSize = () => runLine(getZoomLevel(store.getState()) === 1 ? fitInWindowCommand : actualSizeCommand, store)
  return (
    <footer className={styles.footer}>
      <Notice />
      <div className={styles.zoom}>
        <ZoomField />
      </div>
      <IconButton label="Fit in Window" size="small" onClick={changeSize}>
        <Maximize className="icon s14" />
      </IconButton>
    </footer>
  )
}

/** Screen readers tell the notice as well. */
function Notice() {
  const isHandToolEnabled = useAppSelector(getIsHandToolEnabled)
  const notice = useAppSelector(getNotice)
  return (
    <output dir="auto" className={styles.notice}>
      {isHandToolEnabled ? 'Hand tool: Space ends it' : notice}
    </output>
  )
}

/** The field alone is drawn at each step of the wheel, and only after the canvas. */
function ZoomField() {
  const dispatch = useAppDispatch()
  const zoom = useDeferredValue(useAppSelector(getZoomLevel))
  return useMemo(() => {
    const changeZoom = (percent: number) => {
      dispatch(changeZoomLevel({ level: percent / 100, min: MIN_ZOOM, max: MAX_ZOOM }))
      dispatch(setAlignInWindow(true))
    }
    return (
      <NumberField
        label="Zoom"
        symbol="%"
        values={[Math.round(zoom * 100)]}
        min={MIN_ZOOM * 100}
        max={MAX_ZOOM * 100}
        decimalPoint={0}
        onChange={changeZoom}
      />
    )
  }, [dispatch, zoom])
}
