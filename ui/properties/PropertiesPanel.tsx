import { shallowEqual } from 'react-redux'
import { usePressStep } from '../controls/pressStep'
import { useAppSelector } from '../store/hooks'
import type { RootState } from '../store/rootReducer'
import { getSelectedElements } from '../store/select/selection'
import styles from './PropertiesPanel.module.css'
import { SECTIONS } from './sections'

/** What the selected elements share, a section for each category. */
export function PropertiesPanel() {
  const sections = useAppSelector(getSharedSections, shallowEqual)
  return (
    <aside className={styles.panel} {...usePressStep()}>
      {sections.length === 0 && <p className={styles.empty}>Nothing selected</p>}
      {sections.map(({ category, title, View }) => (
        <section key={category} className={styles.section}>
          <h3>{title}</h3>
          <div className={styles.content}>
            <View />
          </div>
        </section>
      ))}
    </aside>
  )
}

function getSharedSections(state: RootState) {
  const elements = getSelectedElements(state)
  return SECTIONS.filter(
    ({ category }) => elements.length > 0 && elements.every(({ categories }) => categories[category]),
  )
}
