import { createLucideIcon } from 'lucide-react'

/** A part of a circle, which shows faintly. */
const part = (name: string, line: string) =>
  createLucideIcon(name, [
    ['circle', { cx: 12, cy: 12, r: 9, opacity: 0.35, key: 'circle' }],
    ['path', { d: line, strokeWidth: 3.2, key: 'part' }],
  ])
export const TopRightArc = part('top-right-arc', 'M12 3A9 9 0 0 1 21 12')
export const BottomRightArc = part('bottom-right-arc', 'M21 12A9 9 0 0 1 12 21')
export const BottomLeftArc = part('bottom-left-arc', 'M12 21A9 9 0 0 1 3 12')
export const TopLeftArc = part('top-left-arc', 'M3 12A9 9 0 0 1 12 3')
export const TopArc = part('top-arc', 'M3 12A9 9 0 0 1 21 12')
export const BottomArc = part('bottom-arc', 'M21 12A9 9 0 0 1 3 12')

/** The end of a line, with its last point. */
const cap = (name: string, outline: string) =>
  createLucideIcon(name, [
    ['path', { d: outline, key: 'outline' }],
    ['path', { d: 'M9 12h11', key: 'line' }],
    ['circle', { cx: 9, cy: 12, r: 1.5, fill: 'currentColor', key: 'point' }],
  ])
export const ButtCap = cap('butt-cap', 'M20 7H9v10h11')
export const RoundCap = cap('round-cap', 'M20 7H9a5 5 0 0 0 0 10h11')
export const SquareCap = cap('square-cap', 'M20 7H4v10h16')
