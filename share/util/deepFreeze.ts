/** Freezes a record and everything below it, so that a shared constant can only be copied. */
export function deepFreeze<Value>(value: Value): Value {
  if (typeof value !== 'object' || value === null || Object.isFrozen(value)) {
    return value
  }
  Object.freeze(value)
  for (const member of Object.values(value)) {
    deepFreeze(member)
  }
  return value
}
