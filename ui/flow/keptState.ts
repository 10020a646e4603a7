import { Environment } from '../../share/constant/environment'
import { getOwn, isRecord, type Tree } from '../../share/util/objects'
import type { RootState } from '../store/rootReducer'

/** The part of the page's local storage that is needed here. */
export type Storage = Pick<globalThis.Storage, 'getItem' | 'setItem'>

const KEY = 'rootPersist'
/** Milliseconds for which changes are gathered before they are written. */
const WRITE_DELAY = 500

/** The slices that outlive a run. Nothing of a project is in them, and no password. */
const KEPT = ['persistence', 'preferencePersistence'] as const
type Kept = Pick<RootState, (typeof KEPT)[number]>

/** The initial state with all that the last run has kept. Damaged or strange values are passed over. */
export function restoreState(initial: RootState, storage: Storage | undefined): RootState {
  const stored = readStored(storage)
  const isOld = KEPT.some(name => name in stored) && !(Number(stored.version) >= Environment.persistenceVersion)
  if (isOld) {
    console.log('migrate to version:', Environment.persistenceVersion)
  }
  const merge = isOld ? mergeState : layOver
  const restored = KEPT.map(name => [name, merge(initial[name], getOwn(stored, name))])
  return { ...initial, ...Object.fromEntries(restored) }
}

/** Follows the state and writes the kept slices. `flush` writes at once. */
export function keepState(
  store: { getState: () => RootState; subscribe: (listener: () => void) => () => void },
  storage: Storage | undefined,
): { flush: () => void } {
  let written = pick(store.getState())
  let timer: ReturnType<typeof setTimeout> | undefined
  const flush = () => {
    clearTimeout(timer)
    timer = undefined
    const kept = pick(store.getState())
    if (KEPT.some(name => kept[name] !== written[name])) {
      written = kept
      write(kept, storage)
    }
  }
  store.subscribe(() => {
    const kept = pick(store.getState())
    if (!timer && KEPT.some(name => kept[name] !== written[name])) {
      timer = setTimeout(flush, WRITE_DELAY)
    }
  })
  return { flush }
}

const pick = ({ persistence, preferencePersistence }: RootState): Kept => ({ persistence, preferencePersistence })

function write(kept: Kept, storage: Storage | undefined): void {
  try {
    storage?.setItem(KEY, JSON.stringify({ version: Environment.persistenceVersion, time: Date.now(), ...kept }))
  } catch (error) {
    // A full storage must not stop the editor.
    console.error('failed to keep the preferences:', error)
  }
}

function readStored(storage: Storage | undefined): Tree {
  try {
    const stored: unknown = JSON.parse(storage?.getItem(KEY) ?? '{}')
    return isRecord(stored) ? stored : {}
  } catch {
    return {}
  }
}

/** Stored values replace initial ones key by key, lists as a whole. The editor writes none of another type. */
function layOver(initial: unknown, stored: unknown): unknown {
  if (isRecord(initial) && isRecord(stored)) {
    // An open record, such as that of silenced notices, begins empty and takes whatever is stored.
    const keys = Object.keys(initial).length > 0 ? Object.keys(initial) : Object.keys(stored)
    return Object.fromEntries(keys.map(key => [key, layOver(getOwn(initial, key), getOwn(stored, key))]))
  }
  const isSameType = typeof initial === typeof stored && Array.isArray(initial) === Array.isArray(stored)
  return initial === undefined || (isSameType && stored !== null) ? stored : initial
}

/** For a state of an older version, or without one: its empty and switched-off values count as missing. */
function mergeState(defaults: unknown, stored: unknown): unknown {
  if (isRecord(defaults) && isRecord(stored)) {
    return Object.fromEntries(
      Object.keys(defaults).map(key => [key, mergeState(getOwn(defaults, key), getOwn(stored, key))]),
    )
  }
  return stored ? layOver(defaults, stored) : defaults
}
