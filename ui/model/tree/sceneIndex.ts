import { current, type Draft, isDraft, original } from '@reduxjs/toolkit'
import type { Element } from '../../../share/types/element'

// The store hands out working copies of the document. Reading such a copy wraps every record that is touched, and a
// drag reads the scene at every step. So an element is reached along a known path, and mere readers take a snapshot.

/** The place of an element in the scene from which the index was built. */
type Place = { id: string; position: number; parent?: Place }
type SceneIndex = { source: Element; places: ReadonlyMap<string, Place> }

const MAX_INDEXES = 8
/** The indexes by the root's id. One of an earlier state serves as long as its paths still lead to the ids. */
const indexes = new Map<string, SceneIndex>()

/** The element and all containers above it, root first; nothing when the id is not in the tree. */
export function findPath(root: Element, id: string): Element[] | undefined {
  const source = isDraft(root) ? (original(root) ?? root) : root
  let index = indexes.get(root.id)
  let path = index && followPath(root, index.places.get(id))
  if (!path && index?.source !== source) {
    index = keepIndex(source)
    path = followPath(root, index.places.get(id))
  }
  return path ?? searchPath(root, id)
}

/** The unwrapped record as it stands now, for reading alone. Changes go into the record itself. */
export function getSnapshot<Value extends object>(record: Value): Value {
  return isDraft(record) ? current<Value>(record as Draft<Value>) : record
}

/** Finds the same path without an index: a child comes before its next sibling, and the first match wins. */
export function searchPath(root: Element, id: string): Element[] | undefined {
  const positions = findPositions(getSnapshot(root), id)
  if (!positions) {
    return undefined
  }
  const path = [root]
  for (const position of positions) {
    path.push(path.at(-1)?.child?.[position] as Element)
  }
  return path
}

function keepIndex(source: Element): SceneIndex {
  const places = new Map<string, Place>()
  const collect = (element: Element, place: Place) => {
    if (!places.has(element.id)) {
      places.set(element.id, place)
    }
    element.child?.forEach((child, position) => {
      collect(child, { id: child.id, position, parent: place })
    })
  }
  collect(source, { id: source.id, position: 0 })
  if (indexes.size >= MAX_INDEXES) {
    indexes.clear()
  }
  const index = { source, places }
  indexes.set(source.id, index)
  return index
}

function followPath(root: Element, place: Place | undefined): Element[] | undefined {
  if (!place?.parent) {
    return place && place.id === root.id ? [root] : undefined
  }
  const path = followPath(root, place.parent)
  const siblings = path?.[path.length - 1]?.child
  if (!path || !siblings) {
    return undefined
  }
  const expected = siblings[place.position]
  const element = expected?.id === place.id ? expected : findSibling(siblings, place.id)
  if (!element) {
    return undefined
  }
  path.push(element)
  return path
}

function findSibling(siblings: Element[], id: string): Element | undefined {
  return siblings[getSnapshot(siblings).findIndex(sibling => sibling.id === id)]
}

function findPositions(element: Element, id: string): number[] | undefined {
  if (element.id === id) {
    return []
  }
  for (const [position, child] of element.child?.entries() ?? []) {
    const below = findPositions(child, id)
    if (below) {
      return [position, ...below]
    }
  }
  return undefined
}
