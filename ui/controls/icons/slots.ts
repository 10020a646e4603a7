import { createLucideIcon } from 'lucide-react'

// Places for complications, dashed like lucide's `CircleDashed`.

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

/** The part of the rim that the slot takes. */
const edge = (name: string, d: string) =>
  createLucideIcon(name, [['path', { d, strokeDasharray: '3.2 3.2', key: 'edge' }]])
export const SlotLeft = edge('slot-left', 'M8 21.16a10 10 0 0 1 0-18.32')
export const SlotRight = edge('slot-right', 'M16 2.84a10 10 0 0 1 0 18.32')
export const SlotLeftTop = edge('slot-left-top', 'M2.15 10.26a10 10 0 0 1 8.11-8.11')
export const SlotRightTop = edge('slot-right-top', 'M13.74 2.15a10 10 0 0 1 8.11 8.11')
export const SlotRightBottom = edge('slot-right-bottom', 'M21.85 13.74a10 10 0 0 1-8.11 8.11')
export const SlotLeftBottom = edge('slot-left-bottom', 'M10.26 21.85a10 10 0 0 1-8.11-8.11')
export const SlotQuadrant = createLucideIcon('slot-quadrant', [
  ['path', { d: 'M2.15 10.26a10 10 0 0 1 8.11-8.11M13.74 2.15a10 10 0 0 1 8.11 8.11', key: 'upper' }],
  ['path', { d: 'M21.85 13.74a10 10 0 0 1-8.11 8.11M10.26 21.85a10 10 0 0 1-8.11-8.11', key: 'lower' }],
])
