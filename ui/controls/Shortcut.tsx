import { useEffectEvent, useLayoutEffect, useRef } from 'react'
import { getUId } from '../model/identifiers'
import { useAppStore } from '../store/hooks'
import type { RootState } from '../store/rootReducer'
import {
  onShortcut,
  releaseKeyboard,
  removeShortcutsTaker,
  type ShortcutRecord,
  setShortcutsTakerName,
  takeKeyboard,
} from '../store/shortcuts'

type ShortcutProps = {
  /** Read once, when the view is first shown. */
  shortcuts: readonly ShortcutRecord[]
  callback: (name: string, isRepeated: boolean) => void
  /** A held key comes again and again. Else it comes once. */
  takesRepeats?: boolean
  /** A named taker begins below all others, and can be raised by its name. */
  name?: string
  /** Keys that this taker does not claim reach nobody below it. */
  preventDefault?: boolean
  /** The keys are those of a text that is being typed. */
  isTyping?: boolean
  /** A key that can't be used now does nothing; no other taker gets it either. */
  isEnabledShortcutSelector?: (name: string) => ((state: RootState) => boolean) | undefined
}

/** Draws nothing, and takes keys for as long as it is shown. The one shown last comes first. */
export function Shortcut(props: ShortcutProps) {
  const { shortcuts, callback, takesRepeats, name, preventDefault, isTyping, isEnabledShortcutSelector } = props
  const { dispatch, getState } = useAppStore()
  const claimed = useRef(shortcuts)
  const onPress = useEffectEvent((pressed: string, isRepeated: boolean) => {
    if (isRepeated && !takesRepeats) {
      return
    }
    const isEnabled = isEnabledShortcutSelector?.(pressed)?.(getState()) ?? true
    console.log(`[shortcut]accepted: ${pressed} isEnabled:`, isEnabled)
    if (isEnabled) {
      callback(pressed, isRepeated)
    }
  })
  // The very next key must not reach what lies behind.
  useLayoutEffect(() => {
    const takerId = getUId()
    if (name) {
      setShortcutsTakerName(name, takerId)
    }
    dispatch(takeKeyboard({ takerId, shortcuts: [...claimed.current], preventDefault, isTyping, withoutFocus: !!name }))
    const stop = onShortcut(takerId, (pressed, isRepeated) => onPress(pressed, isRepeated))
    return () => {
      stop()
      dispatch(releaseKeyboard(takerId))
      if (name) {
        removeShortcutsTaker(name)
      }
    }
  }, [dispatch, name, preventDefault, isTyping])
  return null
}
