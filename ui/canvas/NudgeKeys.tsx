import { memo, useRef } from 'react'
import type { Point } from '../../share/types/geometry'
import { toFixedNumber } from '../../share/util/math'
import { Shortcut } from '../controls/Shortcut'
import { finishEditing } from '../store/finishEditing'
import { useAppStore } from '../store/hooks'
import { getZoomLevel } from '../store/select/editor'
import { isSelectionLocked } from '../store/select/editRules'
import * as keys from '../store/shortcutRecords'
import type { ShortcutRecord } from '../store/shortcuts'
import { nudgeSelected } from './gestures/move'

/** The keys with their ways, in pixels of the screen. */
const WAYS: readonly [ShortcutRecord, Point][] = [
  [keys.MoveLeftObjectShortcut, { x: -1, y: 0 }],
  [keys.MoveUpObjectShortcut, { x: 0, y: -1 }],
  [keys.MoveRightObjectShortcut, { x: 1, y: 0 }],
  [keys.MoveDownObjectShortcut, { x: 0, y: 1 }],
  [keys.MoveLongLeftObjectShortcut, { x: -10, y: 0 }],
  [keys.MoveLongUpObjectShortcut, { x: 0, y: -10 }],
  [keys.MoveLongRightObjectShortcut, { x: 10, y: 0 }],
  [keys.MoveLongDownObjectShortcut, { x: 0, y: 10 }],
]

/** The arrow keys move the selection, for as long as they are held. */
export const NudgeKeys = memo(function NudgeKeys() {
  const store = useAppStore()
  /** The face after the latest nudge. Those of a held key join its undo step, unless another edit came between. */
  const nudged = useRef<unknown>(undefined)
  const nudge = (name: string, isRepeated: boolean) => {
    finishEditing()
    const state = store.getState()
    const way = WAYS.find(([shortcut]) => shortcut.name === name)?.[1]
    if (way && !isSelectionLocked(state)) {
      const toFace = (length: number) => toFixedNumber(length / getZoomLevel(state), 100_000)
      const joinsLatest = isRepeated && state.watchface.present === nudged.current
      nudgeSelected(store, { x: toFace(way.x), y: toFace(way.y) }, joinsLatest)
      nudged.current = store.getState().watchface.present
    }
  }
  return <Shortcut shortcuts={WAYS.map(([shortcut]) => shortcut)} callback={nudge} takesRepeats />
})
