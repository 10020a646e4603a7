import { Tabs } from '@base-ui/react/tabs'
import type { BaseUIEvent } from '@base-ui/react/types'
import { type FocusEvent, useEffect, useRef } from 'react'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getStyleGroupName } from '../../store/select/styleGroupNames'
import { getStyleGroupSelectedGroup } from '../../store/select/styleGroups'
import { getValidStyleGroups } from '../../store/select/styles'
import { dragStrip, TAB_WIDTH } from './dragStrip'
import { pickRow } from './pickRow'
import styles from './SetTabs.module.css'

/** One tab for each entry of the list, as many as there are: the strip is dragged like a ribbon. */
export function SetTabs() {
  const store = useAppStore()
  const entries = useAppSelector(getValidStyleGroups)
  const open = useAppSelector(state => getStyleGroupSelectedGroup(state)?.id)
  const strip = useRef<HTMLDivElement>(null)
  useEffect(() => (strip.current ? dragStrip(strip.current) : undefined), [])
  useShown(
    strip,
    entries.findIndex(({ id }) => id === open),
  )
  return (
    <Tabs.Root value={open ?? null} onValueChange={id => pickRow(store, id)}>
      <Tabs.List ref={strip} activateOnFocus className={styles.strip}>
        {entries.map(({ id }) => (
          // The open tab can be pressed too, so that its entry alone is selected.
          <SetTab key={id} id={id} onClick={() => id === open && pickRow(store, id)} />
        ))}
      </Tabs.List>
    </Tabs.Root>
  )
}

function SetTab({ id, onClick }: { id: string; onClick: () => void }) {
  const name = useAppSelector(state => getStyleGroupName(state, id))
  return (
    <Tabs.Tab value={id} className={styles.tab} onClick={onClick} onFocus={keepClosed} data-keeps-focus>
      <span className={styles.name}>{name}</span>
    </Tabs.Tab>
  )
}

/** Arrow keys open a tab as they reach it. A press doesn't yet: it may be the beginning of a drag. */
function keepClosed(event: BaseUIEvent<FocusEvent<HTMLElement>>): void {
  if (event.currentTarget.matches(':active')) {
    event.preventBaseUIHandler()
  }
}

/** Brings the open tab in sight: at once when the strip appears, later so that the eye can follow. */
function useShown(strip: { current: HTMLElement | null }, position: number): void {
  const isFirst = useRef(true)
  useEffect(() => {
    const left = TAB_WIDTH * position
    const { scrollLeft = 0, clientWidth = 0 } = strip.current ?? {}
    if (isFirst.current || left < scrollLeft || left >= scrollLeft + clientWidth) {
      strip.current?.scrollTo({ left, behavior: isFirst.current ? 'instant' : 'smooth' })
    }
    isFirst.current = false
  }, [strip, position])
}
