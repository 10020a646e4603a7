import { useEffect, useEffectEvent, useId, useLayoutEffect, useRef, useState } from 'react'
import { createPortal, flushSync } from 'react-dom'
import type { TextCommand } from '../../../share/types/requests/desktop'
import { runTextCommand } from '../../desktop/clipboard'
import { TEXT_FIELD } from '../../desktop/keepBrowserOut'
import { CopyShortcut, CutShortcut, PasteShortcut, SelectAllShortcut } from '../../store/shortcutRecords'
import { getKeyLabel, type ShortcutRecord } from '../../store/shortcuts'
import { classes } from '../classes'
import styles from './CustomMenu.module.css'

type TextLine = { command: TextCommand; shortcut: ShortcutRecord; isEnabled: (field: HTMLInputElement) => boolean }

const hasSelection = ({ type, selectionStart, selectionEnd }: HTMLInputElement): boolean =>
  type !== 'password' && selectionStart !== selectionEnd
const LINES: readonly TextLine[] = [
  { command: 'cut', shortcut: CutShortcut, isEnabled: field => hasSelection(field) && !field.readOnly },
  { command: 'copy', shortcut: CopyShortcut, isEnabled: hasSelection },
  { command: 'paste', shortcut: PasteShortcut, isEnabled: field => !field.readOnly },
  { command: 'selectAll', shortcut: SelectAllShortcut, isEnabled: field => field.value !== '' },
]

/** Pixels to the edge of the window. */
const MARGIN = 4

type Place = { field: HTMLInputElement; x: number; y: number }

/** The menu that the right button opens in every text field of the window, in place of the browser's own. */
export function TextMenu() {
  const [place, setPlace] = useState<Place>()
  useEffect(() => {
    const open = (event: MouseEvent) => {
      const field = (event.target as Element).closest<HTMLInputElement>(TEXT_FIELD)
      if (field) {
        // The press is not meant for the layer or the row around the field, either.
        event.stopPropagation()
        event.preventDefault()
        setPlace(field.disabled ? undefined : { field, x: event.clientX, y: event.clientY })
      }
    }
    window.addEventListener('contextmenu', open, { capture: true })
    return () => window.removeEventListener('contextmenu', open, { capture: true })
  }, [])
  return place && <OpenMenu {...place} onClose={() => flushSync(() => setPlace(undefined))} />
}

/** The field keeps the focus, and with it the selection and what is half typed. So all keys and presses are read here. */
function OpenMenu({ field, x, y, onClose }: Place & { onClose: () => void }) {
  const id = useId()
  const menu = useRef<HTMLDivElement>(null)
  const [current, setCurrent] = useState<TextCommand>()
  const enabled = LINES.filter(({ isEnabled }) => isEnabled(field)).map(({ command }) => command)
  const choose = (command?: TextCommand) => {
    if (command && enabled.includes(command)) {
      onClose()
      runTextCommand(command)
    }
  }
  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key]
    if (event.ctrlKey || event.metaKey) {
      onClose() // the key does in the field what the menu offers
      return
    }
    event.preventDefault()
    event.stopImmediatePropagation()
    if (step) {
      const index = current ? enabled.indexOf(current) + step : Math.min(step, 0)
      setCurrent(enabled.at(index % enabled.length))
    } else if (event.key === 'Enter' || event.key === ' ') {
      choose(current)
    } else if (event.key !== 'Shift') {
      onClose()
    }
  })
  const onPress = useEffectEvent((event: Event) => {
    const target = event.target as Element
    if (!menu.current?.contains(target)) {
      event.type === 'pointerdown' && onClose()
      return
    }
    event.preventDefault()
    event.stopImmediatePropagation()
    if (event.type === 'click') {
      choose(target.closest<HTMLElement>('[role="menuitem"]')?.dataset.command as TextCommand)
    }
  })
  const close = useEffectEvent(onClose)
  useEffect(() => {
    const closing = new AbortController()
    const options = { capture: true, signal: closing.signal }
    window.addEventListener('keydown', event => onKeyDown(event), options)
    for (const type of ['pointerdown', 'mousedown', 'click']) {
      window.addEventListener(type, event => onPress(event), options)
    }
    for (const type of ['blur', 'wheel', 'resize']) {
      window.addEventListener(type, () => close(), options)
    }
    return () => closing.abort()
  }, [])
  useLayoutEffect(() => {
    const { offsetWidth = 0, offsetHeight = 0, style } = menu.current ?? {}
    Object.assign(style ?? {}, {
      left: `${Math.min(x, innerWidth - offsetWidth - MARGIN)}px`,
      top: `${Math.min(y, innerHeight - offsetHeight - MARGIN)}px`,
    })
  }, [x, y])
  // Screen readers follow the focus, which is in the field.
  useEffect(() => {
    field.setAttribute('aria-controls', id)
    field.setAttribute('aria-activedescendant', current ? id + current : '')
    return () => {
      field.removeAttribute('aria-controls')
      field.removeAttribute('aria-activedescendant')
    }
  }, [field, id, current])
  return createPortal(
    <div ref={menu} id={id} role="menu" data-field-menu="" className={styles.menu} style={{ position: 'fixed' }}>
      {LINES.map(({ command, shortcut }) => (
        <div
          key={command}
          id={id + command}
          role="menuitem"
          tabIndex={-1}
          aria-disabled={!enabled.includes(command)}
          aria-keyshortcuts={getKeyLabel(shortcut)}
          data-command={command}
          data-disabled={enabled.includes(command) ? undefined : ''}
          data-highlighted={command === current ? '' : undefined}
          className={classes(styles.item, command === current && 'on-color')}
          onPointerMove={() => setCurrent(enabled.includes(command) ? command : undefined)}
        >
          {shortcut.name}
          <span aria-hidden="true" className={styles.key}>
            {getKeyLabel(shortcut)}
          </span>
        </div>
      ))}
    </div>,
    document.body,
  )
}
