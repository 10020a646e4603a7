import { type DOMAttributes, type KeyboardEvent, type PointerEvent, useEffect, useRef } from 'react'
import { findHolder } from '../desktop/mouseMoves'
import {
  dispatchColorPickerUndoableEnd,
  dispatchColorPickerUndoableResume,
  dispatchColorPickerUndoableStart,
  dispatchUndoableEnd,
  dispatchUndoableStart,
} from '../store/dispatchUndoable'
import { beginEditing } from '../store/finishEditing'
import { undo } from '../store/history'
import { useAppStore } from '../store/hooks'

/**
 * Makes one undo step of all that is changed between the press of the pointer and its release, such as a slider that is
 * dragged, and one of all that a held key does. Give what comes back to the root of a panel. It holds for the panel's
 * lists and popovers as well. A command or another window ends the step, and a drag with it.
 */
export function usePressStep(): Pick<DOMAttributes<HTMLElement>, 'onPointerDownCapture' | 'onKeyDownCapture'> {
  const { dispatch, getState } = useAppStore()
  const countSteps = () => getState().watchface.past.length
  const stepsBeforeKey = useRef(Number.NaN)
  const close = useRef<() => void>(undefined)
  useEffect(() => () => close.current?.(), [])
  const closeAt = (
    event: PointerEvent | KeyboardEvent,
    releases: readonly string[],
    end: (release?: Event) => void,
  ) => {
    const page = event.currentTarget.ownerDocument.defaultView
    const stop = new AbortController()
    const finish = (release?: Event) => {
      close.current = undefined
      stop.abort()
      stopEditing()
      end(release)
    }
    const breakOff = () => {
      finish()
      if ('pointerId' in event) {
        letGo(event)
      }
    }
    const stopEditing = beginEditing({ reasons: ['command'], finish: breakOff })
    close.current = finish
    // The window hears of a release wherever the pointer is by then, and first, so that nobody can keep it back.
    for (const type of releases) {
      page?.addEventListener(type, finish, { signal: stop.signal, capture: true })
    }
    page?.addEventListener('blur', breakOff, { signal: stop.signal })
  }
  return {
    onPointerDownCapture: event => {
      close.current?.()
      // The release of another button can go to the menu that it has opened.
      if (event.button === 0) {
        const steps = countSteps()
        const isSlider = isEnabledSlider(event.target as HTMLElement)
        closeAt(event, ['pointerup', 'pointercancel'], release => {
          dispatchUndoableEnd(dispatch)
          // A finger that scrolls the panel has moved the slider on which it came down.
          if (isSlider && release?.type === 'pointercancel' && countSteps() > steps) {
            dispatch(undo())
          }
        })
        dispatchUndoableStart(dispatch)
      }
    },
    onKeyDownCapture: event => {
      if (!event.repeat) {
        stepsBeforeKey.current = countSteps()
      } else if (!event.ctrlKey && !event.metaKey && !close.current) {
        closeAt(event, ['keyup'], () => dispatchColorPickerUndoableEnd(dispatch))
        // The first press of the key can have changed nothing.
        const hasOwnStep = countSteps() === stepsBeforeKey.current + 1
        hasOwnStep ? dispatchColorPickerUndoableResume(dispatch) : dispatchColorPickerUndoableStart(dispatch)
      }
    },
  }
}

const isEnabledSlider = (node: HTMLElement): boolean => node.matches('input[type="range"]:enabled')

/** Ends what the pointer does with the pressed element, although it is still down. */
function letGo(press: PointerEvent): void {
  const pressed = press.target as HTMLElement
  if (isEnabledSlider(pressed)) {
    // Nothing else ends the browser's own drag.
    pressed.toggleAttribute('disabled', true)
    pressed.toggleAttribute('disabled', false)
  }
  findHolder(press)?.releasePointerCapture(press.pointerId)
}
