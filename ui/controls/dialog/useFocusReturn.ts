import { useCallback, useEffect, useState } from 'react'
import { goOnFrom } from '../../desktop/returnFocus'
import styles from './Popup.module.css'

/**
 * The focus goes back to where it was, also when a field of the dialog has been left just before. If it was nowhere, it
 * stays there: a menu button that was clicked on the way here would keep the arrow keys from a layer that has just come.
 * Only a dialog below this one takes it then, or Tab would lead to what lies behind both.
 *
 * Gives a function that takes the dialog's frame.
 */
export function useFocusReturn(page: Document): (frame: HTMLElement | null) => void {
  const [opener] = useState(() => page.activeElement as HTMLElement | null)
  const [grounds] = useState(() => findGrounds(opener))
  useEffect(() => {
    const giveBack = (element: HTMLElement | null | undefined) => {
      // An element behind the next dialog would be heard in place of that.
      if (page.activeElement === page.body && !element?.closest('[aria-hidden="true"]')) {
        element?.focus()
      }
    }
    return () =>
      queueMicrotask(() => {
        giveBack(findOpener(opener))
        giveBack([...page.querySelectorAll<HTMLElement>(`.${styles.dialog}:not(.${styles.draggable})`)].at(-1))
        // A button that deletes its own line has gone with that.
        const ground = opener?.isConnected ? undefined : grounds.find(({ isConnected }) => isConnected)
        if (ground && page.activeElement === page.body) {
          goOnFrom(ground)
        }
      })
  }, [page, opener, grounds])
  return useCallback(
    frame => {
      if (frame) {
        openers.set(frame, opener)
      }
    },
    [opener],
  )
}

/** The elements around the opener, the nearest first. */
function findGrounds(opener: HTMLElement | null): HTMLElement[] {
  const ground = opener?.parentElement
  return ground && ground !== ground.ownerDocument.body ? [ground, ...findGrounds(ground)] : []
}

const openers = new WeakMap<Element, HTMLElement | null>()

/** The element that has opened the first of several dialogs that took each other's place: it is still there. */
function findOpener(opener: HTMLElement | null | undefined): HTMLElement | null | undefined {
  const gone = opener?.isConnected ? undefined : opener?.closest(`.${styles.dialog}`)
  return gone ? findOpener(openers.get(gone)) : opener
}
