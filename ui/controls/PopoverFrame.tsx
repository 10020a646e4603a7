import { Popover } from '@base-ui/react/popover'
import {
  type ComponentProps,
  type KeyboardEvent,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react'
import { useAppStore } from '../store/hooks'
import type { RootState } from '../store/rootReducer'
import { EscapeKeyShortcut } from '../store/shortcutRecords'
import { classes } from './classes'
import styles from './PopoverFrame.module.css'
import { Shortcut } from './Shortcut'
import { getPopupPlace } from './useAnchorPage'

type PopoverFrameProps = Pick<ComponentProps<typeof Popover.Positioner>, 'side' | 'align' | 'sideOffset'> &
  Pick<ComponentProps<typeof Popover.Popup>, 'initialFocus'> & {
    className?: string
    /** The element to open at, also in another window than the main one. */
    anchor: HTMLElement | null
    /** The button that has opened the popover, and closes it too: a press on it is not outside. */
    toggle?: HTMLElement | null
    /**
     * Finds the element that gets the focus when a key has closed the popover. By default it is the one that had it
     * before.
     */
    getOpener?: () => HTMLElement | null
    /** Called after Escape, or a press outside. */
    onClose: () => void
    children: ReactNode
  }

/** A popover at a control, for more than a menu. It is open for as long as it is drawn. */
export function PopoverFrame({
  anchor,
  toggle,
  side = 'bottom',
  align = 'end',
  sideOffset = 2,
  initialFocus,
  className,
  getOpener,
  onClose,
  children,
}: PopoverFrameProps) {
  const page = anchor?.ownerDocument ?? document
  const [opener] = useState(() => page.querySelector<HTMLElement>(':focus-visible'))
  const isLeft = useRef(false)
  const isBehindDialog = useIsBehindDialog()
  const onOpenChange = (_isOpen: boolean, details: Popover.Root.ChangeEventDetails) => {
    const isKey = details.reason === 'escape-key'
    if (isBehindDialog(isKey)) {
      // The press or the key was for a dialog that has been opened from here.
      details.cancel()
      details.allowPropagation()
      return
    }
    isLeft.current = !isKey
    if (!isKey && isOnToggle(toggle, details.event)) {
      details.cancel()
    } else {
      onClose()
    }
  }
  const giveFocusBack = () => {
    // A view that appears as the popover closes may take the focus, and does so only now.
    queueMicrotask(() => {
      if (page.activeElement === page.body && !isLeft.current) {
        const next = getOpener ? getOpener() : opener
        next?.focus({ preventScroll: true })
      }
    })
    return false
  }
  return (
    <Popover.Root open onOpenChange={onOpenChange}>
      <Popover.Portal container={getPopupPlace(anchor)}>
        <Popover.Positioner
          anchor={anchor}
          side={side}
          align={align}
          sideOffset={sideOffset}
          collisionAvoidance={STAYS_IN_LINE}
          collisionPadding={4}
        >
          <Popover.Popup
            initialFocus={initialFocus}
            finalFocus={giveFocusBack}
            onKeyDown={keepTabInside}
            className={classes(styles.popover, className)}
          >
            {/* Escape closes this popover, and no dialog behind it. */}
            <Shortcut shortcuts={[EscapeKeyShortcut]} callback={() => {}} />
            {children}
          </Popover.Popup>
        </Popover.Positioner>
      </Popover.Portal>
    </Popover.Root>
  )
}

/** Behind the last control, Tab would lead to the invisible edge of the popover, and on to nothing. */
function keepTabInside(event: KeyboardEvent<HTMLElement>): void {
  const { activeElement } = event.currentTarget.ownerDocument
  // A list has sent the focus on already.
  if (event.key !== 'Tab' || !event.currentTarget.contains(activeElement)) {
    return
  }
  const controls = [...event.currentTarget.querySelectorAll<HTMLElement>('button, input, [tabindex]')].filter(
    control => control.tabIndex >= 0 && !control.matches(':disabled') && control.checkVisibility(),
  )
  const [first, last] = event.shiftKey ? [controls.at(-1), controls[0]] : [controls[0], controls.at(-1)]
  if (activeElement === last) {
    event.preventDefault()
    first?.focus()
  }
}

/** A popover stands above or below its anchor, and beside it only where it asks for that. */
const STAYS_IN_LINE = { side: 'flip', align: 'shift', fallbackAxisSide: 'none' } as const

/** Tells whether a dialog that was opened later is in front. One that the pressed key has closed already still counts. */
function useIsBehindDialog(): (isAboutKey: boolean) => boolean {
  const { getState } = useAppStore()
  const [dialogsBehind] = useState(() => countDialogs(getState()))
  const wasBehind = useRef(false)
  const isBehind = () => countDialogs(getState()) > dialogsBehind
  const noteKey = useEffectEvent(() => {
    wasBehind.current = isBehind()
  })
  useEffect(() => {
    const note = () => noteKey()
    document.addEventListener('keydown', note, { capture: true })
    return () => document.removeEventListener('keydown', note, { capture: true })
  }, [])
  return isAboutKey => (isAboutKey ? wasBehind.current : isBehind())
}

/** Whether the press, or the focus that it takes along, is on the toggle. */
const isOnToggle = (toggle: HTMLElement | null | undefined, event: Event & { relatedTarget?: unknown }): boolean =>
  !!toggle && [event.target, event.relatedTarget].some(place => toggle.contains((place ?? null) as Node | null))

const countDialogs = ({ editor }: RootState): number =>
  Object.values(editor.dialogInfos).filter(({ visibility }) => visibility).length
