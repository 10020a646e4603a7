import { MAX_ZOOM, MIN_ZOOM } from '../../../share/constant/limits'
import { NumberField } from '../../controls/fields/NumberField'
import { changeZoomLevel } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import styles from './EditorPage.module.css'

export function Footer() {
  const dispatch = useAppDispatch()
  const zoom = useAppSelector(state => state.editor.zoomLevel)
  return (
    <footer className={styles.footer}>
      <div className={styles.zoom}>
        <NumberField
          label="Zoom"
          symbol="%"
          values={[zoom * 100]}
          min={MIN_ZOOM * 100}
          max={MAX_ZOOM * 100}
          decimalPoint={0}
          onChange={percent => dispatch(changeZoomLevel({ level: percent / 100, min: MIN_ZOOM, max: MAX_ZOOM }))}
        />
      </div>
    </footer>
  )
}
