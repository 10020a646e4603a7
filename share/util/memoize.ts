type Plain = string | number | boolean | undefined

/**
 * Remembers for the whole run what a function answered, so it suits arguments of which there are few.
 * Give a limit where there may be many: the answers are dropped when they reach it.
 */
export function memoize<Arguments extends Plain[], Result>(compute: (...args: Arguments) => Result, limit = Infinity) {
  const results = new Map<string, { result: Result }>()
  return (...args: Arguments): Result => {
    const key = args.join('\n')
    const known = results.get(key)
    if (known) {
      return known.result
    }
    const result = compute(...args)
    if (results.size >= limit) {
      results.clear()
    }
    results.set(key, { result })
    return result
  }
}
