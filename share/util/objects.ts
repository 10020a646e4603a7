export type Tree = Record<string, unknown>

/** Whether the value is a record or a list. */
export const isTree = (value: unknown): value is Tree => typeof value === 'object' && value !== null
/** Whether the value is a record and no list. */
export const isRecord = (value: unknown): value is Tree => isTree(value) && !Array.isArray(value)

/** Copies own keys only, so that any special object comes back as a plain record. */
export function deepClone<Value>(value: Value): Value
export function deepClone(value: unknown): unknown {
  if (Array.isArray(value)) {
    return value.map(item => deepClone(item))
  }
  if (!isTree(value)) {
    return value
  }
  const copy = { ...value }
  for (const key of Object.keys(copy)) {
    const item = copy[key]
    if (isTree(item)) {
      copy[key] = deepClone(item)
    }
  }
  return copy
}

/** Compares what plain records and lists hold. */
export function isEqual(one: unknown, other: unknown): boolean {
  if (one === other || !isTree(one) || !isTree(other)) {
    return Object.is(one, other)
  }
  const keys = Object.keys(one)
  return (
    keys.length === Object.keys(other).length &&
    keys.every(key => Object.hasOwn(other, key) && isEqual(one[key], other[key]))
  )
}

/** Reads a key that comes from outside, since a plain record also answers to "constructor". */
export function getOwn<Value>(record: Readonly<Record<string, Value>> | undefined, key: string): Value | undefined {
  return record && Object.hasOwn(record, key) ? record[key] : undefined
}

export type KeyPath = readonly (string | number)[]

export function getDeepValue<Value = unknown>(tree: unknown, keyPath: KeyPath): Value | undefined {
  let value = tree
  for (const key of keyPath) {
    if (value === null || value === undefined) {
      return undefined
    }
    value = (value as Tree)[key]
  }
  return (value ?? undefined) as Value | undefined
}

/** Sets a value in the tree. Gives false when the place doesn't exist; only the last key may be new. */
export function setDeepValue(tree: unknown, keyPath: KeyPath, value: unknown): boolean {
  const lastKey = keyPath.at(-1)
  const parent = getDeepValue(tree, keyPath.slice(0, -1))
  if (lastKey === undefined || !isTree(parent)) {
    return false
  }
  parent[lastKey] = value
  return true
}

export type Visit<Context> = (record: Tree, key: string, value: unknown, context: Context) => void

/**
 * Visits every key of every record, depth first. A visitor may replace values that have not been
 * reached yet, and the walk then goes into the new ones; below the visited key it keeps to the old value.
 */
export function traverse(tree: unknown, visit: Visit<undefined>): void
export function traverse<Context>(tree: unknown, visit: Visit<Context>, context: Context): void
export function traverse<Context>(tree: unknown, visit: Visit<Context | undefined>, context?: Context): void {
  if (!isTree(tree)) {
    return
  }
  if (Array.isArray(tree)) {
    for (const item of tree) {
      traverse(item, visit, context)
    }
    return
  }
  for (const key of Object.keys(tree)) {
    const value = tree[key]
    visit(tree, key, value, context)
    traverse(value, visit, context)
  }
}
