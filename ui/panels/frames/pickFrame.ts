import { isCtrl, type Modifiers } from '../../controls/modifiers'

/** Places in the sequence, in the order in which they were picked. */
export type Picks = readonly number[]

const isAlone = (modifiers: Modifiers): boolean => !isCtrl(modifiers) && !modifiers.shiftKey

/** Picked frames stay so until the release, because they may be dragged together. The ground lets all go. */
export function pressFrame(picks: Picks, at: number | undefined, modifiers: Modifiers): Picks {
  if (!isAlone(modifiers) || (at !== undefined && picks.includes(at))) {
    return picks
  }
  return at === undefined ? [] : [at]
}

export const releaseFrame = (picks: Picks, at: number, modifiers: Modifiers): Picks =>
  isAlone(modifiers) && picks.includes(at) ? [at] : picks

/** Shift picks all from the last one on, Ctrl one more or one less. */
export function clickFrame(picks: Picks, at: number, modifiers: Modifiers): Picks {
  const last = picks.at(-1)
  if (modifiers.shiftKey) {
    const run = last === undefined ? [] : Array.from({ length: Math.abs(at - last) + 1 }, (_, step) => step)
    return [...new Set([...picks, ...run.map(step => (at < (last ?? 0) ? (last ?? 0) - step : (last ?? 0) + step))])]
  }
  if (isCtrl(modifiers)) {
    return picks.includes(at) ? picks.filter(place => place !== at) : [...picks, at]
  }
  return picks
}
