import { useEffect, useEffectEvent, useRef } from 'react'
import { getUId } from '../model/identifiers'
import { useAppDispatch } from '../store/hooks'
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
  callback: (name: string) => void
  /** A named taker begins below all others, and can be raised by its name. */
  name?: string
  /** Keys that it does not claim reach nobody below it. */
  preventDefault?: boolean
}

/** Draws nothing, and takes keys for as long as it is shown. The one shown last comes first. */
export function Shortcut({ shortcuts, callback, name, preventDefault }: ShortcutProps) {
  const dispatch = useAppDispatch()
  const claimed = useRef(shortcuts)
  const onPress = useEffectEvent(callback)
  useEffect(() => {
    const takerId = getUId()
    if (name) {
      setShortcutsTakerName(name, takerId)
    }
    dispatch(takeKeyboard({ takerId, shortcuts: [...claimed.current], preventDefault, withoutFocus: !!name }))
    const stop = onShortcut(takerId, pressed => onPress(pressed))
    return () => {
      stop()
      dispatch(releaseKeyboard(takerId))
      if (name) {
        removeShortcutsTaker(name)
      }
    }
  }, [dispatch, name, preventDefault])
  return null
}
