export function isDefined<Value>(value: Value | null | undefined): value is Value {
  return value !== null && value !== undefined
}

/** The value that all entries of the list have in common; nothing where they differ. */
export const getCommonValue = <Value>([first, ...others]: readonly Value[]): Value | undefined =>
  others.every(other => other === first) ? first : undefined

/** Drops the failed ones from a list of outcomes, as its filter. */
export function isFulfilled<Value>(outcome: PromiseSettledResult<Value>): outcome is PromiseFulfilledResult<Value> {
  return outcome.status === 'fulfilled'
}

/** Gives an item of the list another place. The others keep their order. */
export function moveItemTo<Item>(list: Item[], from: number, to: number): void {
  list.splice(to, 0, ...list.splice(from, 1))
}
