import type { Tag } from './legacyImport'

/** Puts an attribute into the element. False where this has no place for the value, or the value means nothing. */
export type ReadAttribute<Place extends Tag = Tag> = (tag: Place, value: string) => boolean

export const readNumber =
  <Place extends Tag>(read: (tag: Place, value: number) => boolean): ReadAttribute<Place> =>
  (tag, value) => {
    const number = toNumber(value)
    return number !== undefined && read(tag, number)
  }

/** Undefined for a text that is no number. */
export function toNumber(text: string | null): number | undefined {
  const number = text?.trim() ? Number(text) : Number.NaN
  return Number.isFinite(number) ? number : undefined
}

export function setValue<Value>(property: { value: Value } | undefined, value: Value): boolean {
  if (property) {
    property.value = value
  }
  return property !== undefined
}

/** Logs a value with a line of its own, and so has dealt with it. */
export function logSkipped(line: string, value: string): true {
  console.info(line, value)
  return true
}
