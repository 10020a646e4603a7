import type { UnknownAction } from '@reduxjs/toolkit'
import {
  AlignCenterHorizontal,
  AlignCenterVertical,
  AlignEndHorizontal,
  AlignEndVertical,
  AlignStartHorizontal,
  AlignStartVertical,
  Crosshair,
  type LucideIcon,
} from 'lucide-react'
import { IconButton } from '../../controls/Button'
import { Shortcut } from '../../controls/Shortcut'
import { getProjectHeight, getProjectWidth } from '../../store/select/settings'
import { AlignCenterShortcut } from '../../store/shortcutRecords'
import type { ShortcutRecord } from '../../store/shortcuts'
import {
  bottomAlign,
  centerAlign,
  horizontalAlign,
  leftAlign,
  rightAlign,
  topAlign,
  verticalAlign,
} from '../../store/watchface/alignment'
import { useUndoable } from '../rows/useEdit'
import styles from './geometry.module.css'

/** One element is aligned with the canvas, several with each other. */
export function PlacementAlign() {
  const change = useUndoable()
  const align = (makeAction: Alignment) =>
    change(state => [makeAction({ width: getProjectWidth(state), height: getProjectHeight(state) })])
  return (
    <div className={styles.align}>
      <Shortcut shortcuts={[AlignCenterShortcut]} callback={() => align(centerAlign)} />
      {ALIGNMENTS.map(({ label, Icon, action, shortcut }) => (
        <IconButton key={label} label={label} shortcut={shortcut} onClick={() => align(action)}>
          <Icon className="icon" />
        </IconButton>
      ))}
    </div>
  )
}

type Alignment = (face: { width: number; height: number }) => UnknownAction

const ALIGNMENTS: readonly { label: string; Icon: LucideIcon; action: Alignment; shortcut?: ShortcutRecord }[] = [
  { label: 'Align Center', Icon: Crosshair, action: centerAlign, shortcut: AlignCenterShortcut },
  { label: 'Align Left', Icon: AlignStartVertical, action: leftAlign },
  { label: 'Align Vertical', Icon: AlignCenterVertical, action: verticalAlign },
  { label: 'Align Right', Icon: AlignEndVertical, action: rightAlign },
  { label: 'Align Top', Icon: AlignStartHorizontal, action: topAlign },
  { label: 'Align Horizontal', Icon: AlignCenterHorizontal, action: horizontalAlign },
  { label: 'Align Bottom', Icon: AlignEndHorizontal, action: bottomAlign },
]
