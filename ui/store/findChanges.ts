import { isTree } from '../../share/util/objects'

/**
 * Names the places where two states differ, each by the keys that lead there and an element by its id. All that a
 * property holds is one place. Only what the states do not share is walked, and no further than the caller asks.
 */
export function* findChanges(before: unknown, after: unknown, place = ''): Generator<string> {
  if (before === after) {
    return
  }
  if (!isTree(before) || !isTree(after) || (Array.isArray(before) && before.length !== after.length)) {
    yield place
    return
  }
  for (const key of new Set([...Object.keys(before), ...Object.keys(after)])) {
    for (const change of findChanges(before[key], after[key], `${place}/${getId(after[key]) ?? key}`)) {
      if ('value' in before) {
        yield place
        return
      }
      yield change
    }
  }
}

const getId = (value: unknown): unknown => (isTree(value) ? value.id : undefined)
