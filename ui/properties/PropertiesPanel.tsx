/*
 * Shows the side panel with its two tabs and remembers which one is open. The index picks the
 * component from `VIEWS` and also goes down through `TabContext`, so that what lies below can read
 * the tab and switch it. The property tab then draws one `Section` for each category that the
 * store's state calls for.
 */
import { type ComponentType, useMemo, useState } from 'react'
import { shallowEqual } from 'react-redux'
import { Tab, Tabs } from '../controls/Tabs'
import { usePressStep } from '../controls/usePressStep'
import { useAppSelector } from '../store/hooks'
import { getSelectedIds } from '../store/select/selection'
import styles from './PropertiesPanel.module.css'
import { Section } from './Section'
import { getShownSections } from './shownSections'
import { StyleView } from './styles/StyleView'
import { TabContext, type TabIndex } from './tabContext'

/** The properties that the selected elements share, and the styles that the wearer chooses from. */
export function PropertiesPanel() {
  const [tabIndex, setTabIndex] = useState<TabIndex>('PropertyView')
  // The context value stays the same object until the tab changes; a new one on each render would
  // make all its readers render again.
  const tab = useMemo(() => ({ tabIndex, setTabIndex }), [tabIndex])
  const View = VIEWS[tabIndex]
  return (
    <TabContext value={tab}>
      <aside aria-label="Properties" className={styles.panel} {...usePressStep()}>
        <Tabs>
          {TABS.map(({ label, index }) => (
            <Tab key={index} label={label} isSelected={index === tabIndex} onClick={() => setTabIndex(index)} />
          ))}
        </Tabs>
        <div className={styles.sections}>
          <View />
        </div>
      </aside>
    </TabContext>
  )
}

const TABS: readonly { label: string; index: TabIndex }[] = [
  { label: 'PROPERTIES', index: 'PropertyView' },
  { label: 'STYLE', index: 'StyleView' },
]

/** A section for each category. */
function PropertyView() {
  const sections = useAppSelector(getShownSections, shallowEqual)
  // The ids become one string, such as "a,b", which `Section` uses as a key to renew its fields
  // when the selection changes.
  const selection = useAppSelector(getSelectedIds, shallowEqual).join()
  return sections.map((category, index) => (
    <Section key={category} category={category} selection={selection} isReached={index === 0} />
  ))
}

const VIEWS: Record<TabIndex, ComponentType> = {
  PropertyView,
  StyleView,
}
