import { Maximize } from 'lucide-react'
import { MAX_ZOOM, MIN_ZOOM } from '../../../share/constant/limits'
import { actualSizeCommand, fitInWindowCommand } from '../../command/viewCommands'
import { IconButton } from '../../controls/Button'
import { NumberField } from '../../controls/fields/NumberField'
import { runLine } from '../../controls/menu/menuLine'
import { unfocusable } from '../../controls/unfocusable'
import { changeZoomLevel, setAlignInWindow } from '../../store/editor/editor'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getZoomLevel } from '../../store/select/editor'
import styles from './EditorPage.module.css'

export function Footer() {
  const store = useAppStore()
  const zoom = useAppSelector(getZoomLevel)
  const changeZoom = (percent: number) => {
    store.dispatch(changeZoomLevel({ level: percent / 100, min: MIN_ZOOM, max: MAX_ZOOM }))
    store.dispatch(setAlignInWindow(true))
  }
  return (
    <footer className={styles.footer}>
      <div className={styles.zoom}>
        <NumberField
          label="Zoom"
          symbol="%"
          values={[Math.round(zoom * 100)]}
          min={MIN_ZOOM * 100}
          max={MAX_ZOOM * 100}
          decimalPoint={0}
          onChange={changeZoom}
        />
      </div>
      <IconButton
        label="Fit in Window"
        size="small"
        {...unfocusable}
        onClick={() => runLine(zoom === 1 ? fitInWindowCommand : actualSizeCommand, store)}
      >
        <Maximize className="icon s14" />
      </IconButton>
    </footer>
  )
}
