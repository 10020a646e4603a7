import { useCallback, useRef, useSyncExternalStore } from 'react'
import { shallowEqual, useDispatch, useSelector, useStore } from 'react-redux'
import { type ElementRecord, getElementRecords } from './elementRecords'
import type { AppStore, RootState } from './rootReducer'
import { getSteadyChanges } from './steadyChanges'

export const useAppDispatch = useDispatch
export const useAppSelector = useSelector.withTypes<RootState>()
export const useAppStore = useStore.withTypes<AppStore>()

/** An answer of the state, compared field by field. One that can't change need not be followed. */
export function useStateValue<Value>(read: (state: RootState) => Value, isFollowed = true): Value {
  const { subscribe } = useAppStore()
  return useValue(isFollowed ? subscribe : subscribeToNothing, read)
}
/**
 * An answer that depends neither on the watch's data nor on the place that is scrolled to. It suits views of which
 * there are many, since a tick or a turn of the wheel asks none of them.
 */
export function useSteadyValue<Value>(read: (state: RootState) => Value, isFollowed = true): Value {
  const subscribe = getSteadyChanges(useAppStore())
  return useValue(isFollowed ? subscribe : subscribeToNothing, read)
}

const subscribeToNothing = () => () => {}

function useValue<Value>(subscribe: AppStore['subscribe'], read: (state: RootState) => Value): Value {
  const { getState } = useAppStore()
  const last = useRef<Value>(undefined)
  let known: { state: RootState; value: Value } | undefined
  return useSyncExternalStore(subscribe, () => {
    const state = getState()
    // One state is asked about several times: by each drawing, and when a change has led to a further one.
    if (known?.state !== state) {
      const value = read(state)
      last.current = shallowEqual(last.current, value) ? (last.current as Value) : value
      known = { state, value: last.current }
    }
    return known.value
  })
}

/**
 * The element without its children and the matrix of its containers: a view that reads it is drawn again only when
 * the element itself has changed. An element that is gone keeps its last record until its view has gone too.
 */
export function useElement(id: string): ElementRecord {
  const { records, subscribe } = useRecords(id)
  return useSyncExternalStore(subscribe, () => records.get(id))
}

/** One answer about the element; the view is drawn again only when it differs, compared field by field. */
export function useElementValue<Value>(id: string, read: (element: ElementRecord) => Value): Value {
  const { records, subscribe } = useRecords(id)
  const last = useRef<Value>(undefined)
  return useSyncExternalStore(subscribe, () => {
    const value = read(records.get(id))
    last.current = shallowEqual(last.current, value) ? (last.current as Value) : value
    return last.current
  })
}

/** The ids of an element's children, in drawing order. */
export function useChildIds(id: string): readonly string[] {
  const { records, subscribe } = useRecords(id)
  return useSyncExternalStore(subscribe, () => records.getChildIds(id))
}

/** The records of a store, with a subscription to changes of one element alone. */
function useRecords(id: string) {
  const records = getElementRecords(useAppStore())
  const subscribe = useCallback((listener: () => void) => records.subscribe(id, listener), [records, id])
  return { records, subscribe }
}
