import { BatteryMedium, Bell, CloudSun, Footprints, Hourglass, type LucideIcon, Plus } from 'lucide-react'
import { type MouseEvent, useState } from 'react'
import type { ConditionIndex } from '../../../share/types/conditionalLine'
import { pressTimelineTab } from '../../command/timelineTabs'
import { classes } from '../../controls/classes'
import { ContextualMenu } from '../../controls/menu/ContextualMenu'
import { CustomMenu } from '../../controls/menu/CustomMenu'
import type { MenuInfos } from '../../controls/menu/menuLine'
import { SideTab } from '../../controls/SideTab'
import { changeContextualMenuState, setAlignInWindow } from '../../store/editor/editor'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { setConditionalLineViewVisibility } from '../../store/persistence'
import type { RootState } from '../../store/rootReducer'
import { getConditionalLineIndex } from '../../store/select/editor'
import { isTimelineShown } from '../../store/select/panels'
import { getSupportedConditionType } from '../../store/select/plugins'
import styles from './ConditionTabs.module.css'

type AddedCondition = Exclude<ConditionIndex, 'Time'>

/** The conditions in the order of their tabs. */
const TABS: readonly { condition: AddedCondition; label: string; icon: LucideIcon }[] = [
  { condition: 'Battery', label: 'Show/Hide Battery', icon: BatteryMedium },
  { condition: 'Steps', label: 'Show/Hide Steps', icon: Footprints },
  { condition: 'Hour', label: 'Show/Hide 12/24H', icon: Hourglass },
  { condition: 'Event', label: 'Show/Hide Event', icon: Bell },
  { condition: 'Weather', label: 'Show/Hide Weather', icon: CloudSun },
]
const TAB_MENU = 'conditionTabMenu'

const isShown = (state: RootState, condition: ConditionIndex): boolean =>
  isTimelineShown(state) && getConditionalLineIndex(state) === condition

/** Further conditions that the designer works with. Which of them a layer follows is decided in its row. */
export function ConditionTabs() {
  const store = useAppStore()
  const [added, setAdded] = useState<readonly AddedCondition[]>([])
  const [clicked, setClicked] = useState<AddedCondition>()
  // A project of another kind can have taken the place of the one for which the conditions were added.
  const supported: readonly AddedCondition[] = useAppSelector(getSupportedConditionType)
  const isThere = (condition: AddedCondition) => added.includes(condition) && supported.includes(condition)
  const shown = useAppSelector(state => TABS.find(({ condition }) => isShown(state, condition))?.condition)

  const openTabMenu = (condition: AddedCondition, { currentTarget }: MouseEvent) => {
    const { left, bottom } = currentTarget.getBoundingClientRect()
    setClicked(condition)
    store.dispatch(changeContextualMenuState({ id: TAB_MENU, x: left, y: bottom }))
  }
  const remove = () => {
    setAdded(added.filter(condition => condition !== clicked))
    if (clicked && isShown(store.getState(), clicked)) {
      store.dispatch(setConditionalLineViewVisibility(false))
      store.dispatch(setAlignInWindow(true))
    }
  }
  const getAddMenu: MenuInfos = state =>
    getSupportedConditionType(state).map(condition => ({
      name: condition === 'Hour' ? '12 / 24 H' : condition,
      isEnabled: () => !added.includes(condition),
      run: () => setAdded([...added, condition]),
    }))
  return (
    <>
      {TABS.map(({ condition, label, icon }) => (
        <div key={condition} className={classes(styles.tab, !isThere(condition) && styles.away)}>
          <SideTab
            label={label}
            icon={icon}
            isOpen={shown === condition}
            onClick={() => pressTimelineTab(store, condition)}
            onAuxClick={event => openTabMenu(condition, event)}
            onContextMenu={event => event.preventDefault()}
          />
        </div>
      ))}
      {added.length < TABS.length && (
        <CustomMenu menuInfos={getAddMenu} button={<SideTab label="Add Conditional Line" icon={Plus} />} />
      )}
      <ContextualMenu popupId={TAB_MENU} menuInfos={[{ name: 'Remove', run: remove }]} />
    </>
  )
}
