import { Menu } from '@base-ui/react/menu'
import { useEffect, useRef } from 'react'
import { flushSync } from 'react-dom'
import { changeContextualMenuState } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { getContextualMenuState } from '../../store/select/editor'
import { MenuFrame } from './MenuFrame'
import type { MenuInfos } from './menuLine'

const CLOSED = { id: '', x: 0, y: 0 }
/** Near the window's edge the menu covers the pointer rather than hide some of its entries. */
const WHOLE = { side: 'shift' } as const

/** The commands for what was clicked with the right button. `changeContextualMenuState` opens it, by its id. */
export function ContextualMenu({ popupId, menuInfos }: { popupId: string; menuInfos: MenuInfos }) {
  const { id, x, y } = useAppSelector(getContextualMenuState)
  return id === popupId && !!x && !!y && <MenuAt x={x} y={y} menuInfos={menuInfos} />
}

function MenuAt({ x, y, menuInfos }: { x: number; y: number; menuInfos: MenuInfos }) {
  const dispatch = useAppDispatch()
  // The menu key alone has an opener: a press with the pointer has left the focus nowhere.
  const opener = useRef(document.querySelector<HTMLElement>(':focus-visible'))
  const close = () => flushSync(() => dispatch(changeContextualMenuState(CLOSED)))
  useEffect(() => {
    // The clicked thing has moved, and the menu itself may lie out of sight.
    const leave = () => dispatch(changeContextualMenuState(CLOSED))
    window.addEventListener('resize', leave)
    return () => window.removeEventListener('resize', leave)
  }, [dispatch])
  const anchor = { getBoundingClientRect: () => new DOMRect(x, y) }
  return (
    <Menu.Root open onOpenChange={() => dispatch(changeContextualMenuState(CLOSED))}>
      <MenuFrame
        menuInfos={menuInfos}
        isOpen
        close={close}
        opener={opener}
        place={{ anchor, side: 'bottom', align: 'start', collisionAvoidance: WHOLE }}
      />
    </Menu.Root>
  )
}
