type Tree = Record<string, unknown>

/**
 * Names the places where two states differ, each by the keys that lead there and an element by its id. All that a
 * property holds is one place. Only what the states do not share is walked.
 */
export function listChanges(before: unknown, after: unknown, place = ''): string[] {
  if (before === after) return []
  if (!isTree(before) || !isTree(after) || 'value' in before) return [place]
  if (Array.isArray(before) && before.length !== (after as unknown as unknown[]).length) return [place]
  const keys = new Set([...Object.keys(before), ...Object.keys(after)])
  return [...keys].flatMap(key => listChanges(before[key], after[key], `${place}/${getId(after[key]) ?? key}`))
}

const isTree = (value: unknown): value is Tree => typeof value === 'object' && value !== null
const getId = (value: unknown): unknown => (isTree(value) ? value.id : undefined)
