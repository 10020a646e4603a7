type ByteCache<Value> = {
  get(key: string): Value | undefined
  set(key: string, value: Value): void
  clear(): void
}

/** Keeps the values that were used last, as many as fit. */
export function createByteCache<Value>(maxBytes: number, measure: (value: Value) => number): ByteCache<Value> {
  const values = new Map<string, Value>()
  let bytes = 0
  const remove = (key: string) => {
    const value = values.get(key)
    if (value !== undefined) {
      bytes -= measure(value)
    }
    values.delete(key)
  }
  return {
    get(key) {
      const value = values.get(key)
      if (value === undefined) {
        return undefined
      }
      // A map keeps the order of insertion: the ones at its end were used last.
      values.delete(key)
      values.set(key, value)
      return value
    },
    set(key, value) {
      remove(key)
      values.set(key, value)
      bytes += measure(value)
      for (const oldest of values.keys()) {
        if (bytes <= maxBytes) {
          break
        }
        remove(oldest)
      }
    },
    clear() {
      values.clear()
      bytes = 0
    },
  }
}
