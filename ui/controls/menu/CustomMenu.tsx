import { Menu } from '@base-ui/react/menu'
import type { BaseUIEvent } from '@base-ui/react/types'
import { type KeyboardEvent, type ReactElement, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { useAnchorPage } from '../useAnchorPage'
import { MenuFrame } from './MenuFrame'
import type { MenuInfos } from './menuLine'

type CustomMenuProps = {
  /** The button that opens the menu, or a control that passes its inputs on to one. */
  button: ReactElement
  menuInfos: MenuInfos
  align?: 'start' | 'center' | 'end'
  /** The arrow keys open the menu, like a list. Else they go on to the layers, of which it may just have added one. */
  opensByArrows?: boolean
}

/** A list of commands below a button. */
export function CustomMenu({ button, menuInfos, align = 'start', opensByArrows }: CustomMenuProps) {
  const [isOpen, setIsOpen] = useState(false)
  const opener = useRef<HTMLElement>(null)
  const { anchor, container } = useAnchorPage()
  const onOpenChange = (isOpening: boolean, { event }: Menu.Root.ChangeEventDetails) => {
    if (isOpening) {
      // After a click, Space would open the menu again from the button.
      opener.current = 'detail' in event && event.detail ? null : (event.target as HTMLElement)
    }
    setIsOpen(isOpening)
  }
  return (
    <Menu.Root open={isOpen} onOpenChange={onOpenChange}>
      <Menu.Trigger ref={anchor} render={button} onKeyDown={opensByArrows ? undefined : leaveArrows} />
      <MenuFrame
        menuInfos={menuInfos}
        isOpen={isOpen}
        close={() => flushSync(() => setIsOpen(false))}
        opener={opener}
        container={container}
        place={{ align, sideOffset: 4 }}
      />
    </Menu.Root>
  )
}

function leaveArrows(event: BaseUIEvent<KeyboardEvent>): void {
  if (event.key.startsWith('Arrow')) {
    event.preventBaseUIHandler()
  }
}
