import { useEffect, useLayoutEffect, useRef } from 'react'
import { CommandKeys } from '../../command/CommandKeys'
import { choiceKeyCommands, getTimelineMenu, rangeKeyCommands } from '../../command/timelineCommands'
import { CutText } from '../../controls/CutText'
import { classes } from '../../controls/classes'
import { ContextualMenu } from '../../controls/menu/ContextualMenu'
import { ResizeStrip } from '../../controls/ResizeStrip'
import { isChoice, isRepeatable } from '../../model/conditionalLines/conditionalLine'
import { getScrollWidth } from '../../model/conditionalLines/lineScales'
import { changeConditionalLineScrollLeft } from '../../store/editor/editor'
import { useAppSelector, useAppStore, useStateValue } from '../../store/hooks'
import { getSelectedConditionalLineItem } from '../../store/select/conditionalLine'
import { getConditionalLineScrollLeft, getConditionalLineViewWidth } from '../../store/select/editor'
import { getSupportedEventType } from '../../store/select/plugins'
import { getSelectedIds } from '../../store/select/selection'
import { getTimelineScale, getTimelineWindow } from '../../store/select/timeline'
import { useKeysLost } from '../useKeysLost'
import { scrollCells } from './cellScroll'
import { getLabels } from './labels'
import { Playhead } from './Playhead'
import { ConditionalLineShortcutName, holdKeys, isAnythingPicked, letPicksGo } from './pickCell'
import { TimeFooter } from './TimeFooter'
import styles from './Timeline.module.css'
import { TIMELINE_MENU } from './TimelineRow'
import { useTimelineWidth } from './useTimelineWidth'

/** The parts around the rows of the timeline. The rows themselves lie in the scroll area of the layers. */
export function Timeline({ panel }: { panel: HTMLElement }) {
  const resize = useTimelineWidth()
  const { condition } = useStateValue(getTimelineScale)
  return (
    <>
      <TimelineKeys key={condition} panel={panel} />
      <Labels />
      <Playhead />
      <CellScroll panel={panel} />
      <footer className={styles.foot}>{condition === 'Time' && <TimeFooter />}</footer>
      <div className={styles.edge}>
        <ResizeStrip onDrag={resize} />
      </div>
      <ContextualMenu popupId={TIMELINE_MENU} menuInfos={getTimelineMenu} />
    </>
  )
}

/** The keys are mounted anew for each condition, because those of a taker never change. */
function TimelineKeys({ panel }: { panel: HTMLElement }) {
  const store = useAppStore()
  const { condition } = useStateValue(getTimelineScale)
  const commands = isRepeatable(condition) ? rangeKeyCommands : choiceKeyCommands
  const isPicked = useAppSelector(isAnythingPicked)
  const selected = useAppSelector(getSelectedIds)
  // A picked range is still picked when the designer comes back from another condition.
  useEffect(() => holdKeys(store, isPicked), [isPicked, store])
  useEffect(() => {
    // The keys are for the layer that a command has picked since, such as a copy.
    const [id, ...others] = selected
    if (id !== getSelectedConditionalLineItem(store.getState()).pickerId || others.length > 0) {
      panel.querySelector<HTMLElement>('[role="slider"]')?.blur()
      holdKeys(store, false)
      letPicksGo(store)
    }
  }, [selected, store, panel])
  useKeysLost(ConditionalLineShortcutName, () => {
    // A range that is picked on another condition is not seen.
    if (isAnythingPicked(store.getState())) {
      letPicksGo(store)
    }
  })
  return <CommandKeys name={ConditionalLineShortcutName} commands={commands} />
}

function Labels() {
  const { getState } = useAppStore()
  const scale = useStateValue(getTimelineScale)
  const window = useStateValue(getTimelineWindow)
  const { condition, interval } = scale
  const isInstant = condition === 'Time' && interval < 3600
  const isName = isChoice(condition) || condition === 'Weather'
  return (
    <div data-cells data-first className={classes(styles.scale, isInstant && styles.instants, isName && styles.names)}>
      {getLabels(scale, window, getSupportedEventType(getState())).map(({ cell, text }, at) => (
        <span
          // biome-ignore lint/suspicious/noArrayIndexKey: another text is faster than another node
          key={at}
          className={cell === window.first ? styles.start : undefined}
          style={{ left: (cell - window.first) * scale.cellWidth }}
        >
          {isChoice(condition) ? <CutText text={text} /> : text}
        </span>
      ))}
    </div>
  )
}

/** The scroll bar below the rows. */
function CellScroll({ panel }: { panel: HTMLElement }) {
  const { dispatch, getState } = useAppStore()
  const bar = useRef<HTMLDivElement>(null)
  const scale = useStateValue(getTimelineScale)
  const width = useAppSelector(getConditionalLineViewWidth)
  const scrollWidth = getScrollWidth(scale, width)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the width decides how many cells there are
  useLayoutEffect(() => {
    if (bar.current) {
      bar.current.scrollLeft = getConditionalLineScrollLeft(getState())
    }
    scrollCells(panel, getState())
  }, [panel, scale, width, getState])
  return (
    scrollWidth > 0 && (
      <div
        ref={bar}
        data-cell-scroll
        className={styles.scroll}
        onScroll={({ currentTarget }) => {
          dispatch(changeConditionalLineScrollLeft({ left: currentTarget.scrollLeft }))
          scrollCells(panel, getState())
        }}
      >
        <div style={{ width: `calc(100% + ${scrollWidth}px)` }} />
      </div>
    )
  )
}
