import { createLucideIcon } from 'lucide-react'

// Where complications go, dashed like lucide's `CircleDashed`.

export const SlotEdge = createLucideIcon('slot-edge', [
  ['path', { d: 'M8 2.84a10 10 0 0 0 0 18.32', strokeDasharray: '3.2 3.2', key: 'left' }],
  ['path', { d: 'M16 2.84a10 10 0 0 1 0 18.32', strokeDasharray: '3.2 3.2', key: 'right' }],
])
export const SlotLine = createLucideIcon('slot-line', [
  ['rect', { x: 2, y: 9, width: 20, height: 6, rx: 2, strokeDasharray: '3 2.6', key: 'bound' }],
])
export const SlotSmallBox = createLucideIcon('slot-small-box', [
  ['rect', { x: 5, y: 7, width: 14, height: 10, rx: 2, strokeDasharray: '3 2.6', key: 'bound' }],
])
export const SlotLargeBox = createLucideIcon('slot-large-box', [
  ['rect', { x: 2, y: 4, width: 20, height: 16, rx: 2, strokeDasharray: '3 2.8', key: 'bound' }],
])
