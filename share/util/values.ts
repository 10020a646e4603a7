export function isDefined<Value>(value: Value | null | undefined): value is Value {
  return value !== null && value !== undefined
}

/** The value that all of them are; nothing where they differ. */
export const getCommonValue = <Value>([first, ...others]: readonly Value[]): Value | undefined =>
  others.every(other => other === first) ? first : undefined

/** For lists of outcomes from which the failed ones are dropped. */
export function isFulfilled<Value>(outcome: PromiseSettledResult<Value>): outcome is PromiseFulfilledResult<Value> {
  return outcome.status === 'fulfilled'
}

/** Gives an item of the list another place. The others keep their order. */
export function moveItemTo<Item>(list: Item[], from: number, to: number): void {
  list.splice(to, 0, ...list.splice(from, 1))
}
