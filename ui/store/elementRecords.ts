import { shallowEqual } from 'react-redux'
import type { Element } from '../../share/types/element'
import { traverse } from '../model/tree/sceneLookup'
import type { AppStore } from './rootReducer'
import { getCurrentScene } from './watchface/sceneSelectors'

/** An element as a view reads it. The view asks for the children by their ids. */
export type ElementRecord = Omit<Element, 'child'>

type Known = { element: Element; record: ElementRecord; childIds: readonly string[]; listeners: Set<() => void> }

type ElementRecords = ReturnType<typeof watchElements>

const watchers = new WeakMap<object, ElementRecords>()

/** The elements of a store's current scene, behind one subscription for all views. */
export function getElementRecords(store: AppStore): ElementRecords {
  let records = watchers.get(store)
  if (!records) {
    records = watchElements(store)
    watchers.set(store, records)
  }
  return records
}

function watchElements({ getState, subscribe }: AppStore) {
  const known = new Map<string, Known>()
  let scene: Element | undefined
  let viewCount = 0
  let end = () => {}

  /** Brings the known elements up to date, and gives those that have changed. */
  const follow = (): Known[] => {
    const now = getCurrentScene(getState().watchface.present)
    const changed: Known[] = []
    if (now !== scene) {
      const { size } = known
      compare(scene?.id === now.id ? scene : undefined, now, element => changed.push(update(known, element)))
      scene = now
      if (known.size > size) {
        forgetRemoved(known, now)
      }
    }
    return changed
  }
  const tellViews = () => {
    for (const { listeners } of follow()) {
      for (const listener of [...listeners]) {
        listener()
      }
    }
  }
  const find = (id: string): Known => {
    follow()
    const found = known.get(id)
    if (!found) {
      throw new Error(`failed to get element for ${id}`)
    }
    return found
  }

  return {
    get: (id: string): ElementRecord => find(id).record,
    getChildIds: (id: string): readonly string[] => find(id).childIds,
    /** Gives the function that ends the subscription. */
    subscribe(id: string, listener: () => void): () => void {
      const { listeners } = find(id)
      listeners.add(listener)
      if (++viewCount === 1) {
        end = subscribe(tellViews)
      }
      return () => {
        listeners.delete(listener)
        if (--viewCount === 0) {
          end()
          // These records would keep a closed project alive.
          known.clear()
          scene = undefined
        }
      }
    },
  }
}

/** Reports the elements that differ. Only parts that the two states of a container do not share are walked. */
function compare(before: Element | undefined, now: Element, onChange: (element: Element) => void): void {
  if (before === now) {
    return
  }
  onChange(now)
  const children = now.child ?? []
  const old = before?.child ?? []
  const isSame = (child: Element, index: number) => child === old[index] || child.id === old[index]?.id
  const byId = children.length === old.length && children.every(isSame) ? undefined : new Map(old.map(toEntry))
  children.forEach((child, index) => {
    if (child !== old[index]) {
      compare(byId ? byId.get(child.id) : old[index], child, onChange)
    }
  })
}

const toEntry = (element: Element): [string, Element] => [element.id, element]

function update(known: Map<string, Known>, element: Element): Known {
  const before = known.get(element.id)
  const childIds = element.child?.map(({ id }) => id) ?? []
  const next: Known = {
    element,
    record: before && isSameRecord(before.element, element) ? before.record : element,
    childIds: before && shallowEqual(before.childIds, childIds) ? before.childIds : childIds,
    listeners: before?.listeners ?? new Set(),
  }
  known.set(element.id, next)
  return next
}

/** Forgets deleted elements, except those that a view still reads, so that they don't pile up. */
function forgetRemoved(known: Map<string, Known>, scene: Element): void {
  const ids = new Set<string>()
  traverse(scene, ({ id }) => void ids.add(id))
  for (const [id, { listeners }] of known) {
    if (listeners.size === 0 && !ids.has(id)) {
      known.delete(id)
    }
  }
}

function isSameRecord(
  { child: _child, categories, ...own }: Element,
  { child: _otherChild, categories: otherCategories, ...other }: Element,
): boolean {
  const { matrix: _matrix, ...shown } = categories
  const { matrix: _otherMatrix, ...otherShown } = otherCategories
  return shallowEqual(own, other) && shallowEqual(shown, otherShown)
}
