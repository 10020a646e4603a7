import { Tooltip as BaseTooltip } from '@base-ui/react/tooltip'
import type { ComponentProps, ReactElement } from 'react'
import { useAppSelector } from '../store/hooks'
import { getToolTipVisibility } from '../store/select/preferences'
import { getKeyLabel, type ShortcutRecord } from '../store/shortcuts'
import { variables } from '../store/variables'
import styles from './Tooltip.module.css'
import { useAnchorPage } from './useAnchorPage'

type TooltipProps = {
  title: string
  /** False for one that has nothing to tell at the moment. */
  open?: boolean
  /** For a text that shows itself where there is room for it. */
  onlyIfCut?: boolean
  /** The key that does the same. */
  shortcut?: ShortcutRecord
  side?: 'top' | 'right' | 'bottom' | 'left'
  align?: 'start' | 'center'
  /** What it is about: one element, or a control that passes its inputs on to one. */
  children: ReactElement<ComponentProps<'button'>>
}

/** Tells what the pointer rests on, or what the keyboard has reached, unless the designer has switched that off. */
export function Tooltip(props: TooltipProps) {
  const { title, open = true, onlyIfCut, shortcut, side = 'bottom', align, children } = props
  const isWanted = useAppSelector(getToolTipVisibility) && open && title !== ''
  const { anchor, container } = useAnchorPage()
  const onOpenChange = (isOpening: boolean, { trigger, cancel }: BaseTooltip.Root.ChangeEventDetails) => {
    if (isOpening && onlyIfCut && trigger && trigger.scrollWidth <= trigger.clientWidth) {
      cancel()
    }
  }
  return (
    <BaseTooltip.Root disabled={!isWanted} disableHoverablePopup onOpenChange={onOpenChange}>
      <BaseTooltip.Trigger ref={anchor} delay={variables.tooltipDelay} render={children} />
      <BaseTooltip.Portal container={container}>
        <BaseTooltip.Positioner side={side} align={align} sideOffset={4} collisionPadding={2}>
          <BaseTooltip.Popup className={styles.tooltip}>
            {title}
            {shortcut && <kbd className={styles.key}>{getKeyLabel(shortcut)}</kbd>}
          </BaseTooltip.Popup>
        </BaseTooltip.Positioner>
      </BaseTooltip.Portal>
    </BaseTooltip.Root>
  )
}
