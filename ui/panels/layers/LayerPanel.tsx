import { useAppSelector } from '../../store/hooks'
import { getAllElementIds } from '../../store/select/face'
import styles from './LayerPanel.module.css'
import { LayerRow } from './LayerRow'

/** The layers of the face, the front one on top. */
export function LayerPanel() {
  const ids = useAppSelector(getAllElementIds)
  return (
    <aside className={styles.panel}>
      {ids.length > 0 ? (
        <ul className={styles.list}>
          {ids.map(id => (
            <LayerRow key={id} id={id} />
          ))}
        </ul>
      ) : (
        <p className={styles.empty}>No layers</p>
      )}
    </aside>
  )
}
