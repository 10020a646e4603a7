import { createLucideIcon } from 'lucide-react'

// Icons that lucide lacks, on the same 24 units.

export const SecondHand = createLucideIcon('second-hand', [
  ['circle', { cx: 10, cy: 14, r: 3, key: 'hub' }],
  ['path', { d: 'M12.2 11.8 21 3M7.8 16.2 3 21', key: 'hand' }],
])
export const MinuteHand = createLucideIcon('minute-hand', [
  ['circle', { cx: 7, cy: 17, r: 3, key: 'hub' }],
  ['path', { d: 'M9.2 14.8 21 3', key: 'hand' }],
])
export const HourHand = createLucideIcon('hour-hand', [
  ['circle', { cx: 7, cy: 17, r: 3, key: 'hub' }],
  ['path', { d: 'm9.2 14.8 4.3-4.3', key: 'hand' }],
])
/** The hands of any clock. */
export const Hands = createLucideIcon('hands', [
  ['circle', { cx: 12, cy: 16, r: 3, key: 'hub' }],
  ['path', { d: 'm10.2 13.6-3.7-5M13.8 13.6 21 4', key: 'hands' }],
])
export const Colon = createLucideIcon('colon', [
  ['circle', { cx: 12, cy: 7, r: 2, key: 'upper' }],
  ['circle', { cx: 12, cy: 17, r: 2, key: 'lower' }],
])
export const Digits = createLucideIcon('digits', [
  ['rect', { x: 2, y: 6, width: 20, height: 12, rx: 2, key: 'display' }],
  ['path', { d: 'M7 10v4M12 10.5v.01M12 13.5v.01M17 10v4', key: 'time' }],
])
/** One digit of a clock whose digits are layers of their own. */
const digit = (name: string, place: string) =>
  createLucideIcon(name, [
    ['rect', { x: 2, y: 6, width: 20, height: 12, rx: 2, key: 'display' }],
    ['path', { d: place, key: 'digit' }],
  ])
export const TensDigit = digit('tens-digit', 'M8 10v4')
export const OnesDigit = digit('ones-digit', 'M16 10v4')
export const DigitGroup = digit('digit-group', 'M12 6v12M7 10v4M17 10v4')
