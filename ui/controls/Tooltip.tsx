import { Tooltip as BaseTooltip } from '@base-ui/react/tooltip'
import { useRender } from '@base-ui/react/use-render'
import {
  type ComponentProps,
  type FocusEvent,
  type PointerEvent,
  type ReactElement,
  useEffect,
  useRef,
  useState,
} from 'react'
import { useSteadyValue } from '../store/hooks'
import { getToolTipVisibility } from '../store/select/preferences'
import { getKeyLabel, type ShortcutRecord } from '../store/shortcuts'
import { variables } from '../store/variables'
import styles from './Tooltip.module.css'
import { getPopupPlace } from './useAnchorPage'

type TooltipProps = {
  title: string
  /** False while there is nothing to tell. */
  open?: boolean
  /** The tooltip shows only where the text of the element is cut off. */
  onlyIfCut?: boolean
  /** The key that does the same. */
  shortcut?: ShortcutRecord
  side?: 'top' | 'right' | 'bottom' | 'left'
  align?: 'start' | 'center'
  /** The element that the tooltip is about, or a control that passes its inputs on to one. */
  children: ReactElement<ComponentProps<'button'>>
}

/**
 * Tells about the element that the pointer rests on, or that the keyboard has reached, unless the designer has switched
 * that off. A panel has a hundred tooltips, so each is made when it is needed.
 */
export function Tooltip({ open = true, onlyIfCut, children, ...content }: TooltipProps) {
  const isWanted = useSteadyValue(getToolTipVisibility) && open && content.title !== ''
  const [anchor, setAnchor] = useState<HTMLElement>()
  const timer = useRef<number>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  const openAfter = (delay: number, element: HTMLElement) => {
    clearTimeout(timer.current)
    if (!onlyIfCut || element.scrollWidth > element.clientWidth) {
      timer.current = window.setTimeout(() => setAnchor(element), delay)
    }
  }
  const close = () => {
    clearTimeout(timer.current)
    if (anchor) {
      lastClosed = performance.now()
    }
    // The tooltip may be open, but not drawn yet.
    setAnchor(undefined)
  }
  const element = useRender({
    render: children,
    props: {
      onPointerEnter: ({ pointerType, currentTarget }: PointerEvent<HTMLElement>) => {
        const isNext = performance.now() - lastClosed < NEXT_TIME
        if (pointerType !== 'touch') {
          openAfter(isNext ? 0 : variables.tooltipDelay, currentTarget)
        }
      },
      onPointerLeave: close,
      onPointerDown: close,
      // A press by key closes it, too: a button that can't be used afterwards never tells that it has lost the focus.
      onClick: close,
      onFocus: ({ target, currentTarget }: FocusEvent<HTMLElement>) => {
        if (target.matches(':focus-visible')) {
          openAfter(0, currentTarget)
        }
      },
      onBlur: close,
    },
  })
  return (
    <>
      {element}
      {anchor && isWanted && <TooltipPopup {...content} anchor={anchor} onClose={close} />}
    </>
  )
}

/** Milliseconds after a tooltip has closed, in which the next one opens at once. */
const NEXT_TIME = 400
let lastClosed = Number.NEGATIVE_INFINITY

type TooltipPopupProps = Pick<TooltipProps, 'title' | 'shortcut' | 'side' | 'align'> & {
  anchor: HTMLElement
  onClose: () => void
}

function TooltipPopup({ title, shortcut, side = 'bottom', align, anchor, onClose }: TooltipPopupProps) {
  return (
    <BaseTooltip.Root open disableHoverablePopup onOpenChange={onClose}>
      <BaseTooltip.Portal container={getPopupPlace(anchor)}>
        <BaseTooltip.Positioner anchor={anchor} side={side} align={align} sideOffset={4} collisionPadding={2}>
          <BaseTooltip.Popup className={styles.tooltip}>
            {title}
            {shortcut && <kbd className={styles.key}>{getKeyLabel(shortcut)}</kbd>}
          </BaseTooltip.Popup>
        </BaseTooltip.Positioner>
      </BaseTooltip.Portal>
    </BaseTooltip.Root>
  )
}
