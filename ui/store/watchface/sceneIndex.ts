import type { ContainerElement, Element, Scene } from '../../../share/types/element'
import { isElementMask } from '../../model/elements/elementTypes'

/** All elements of the scene, in the order of the layer list and by their ids. */
export type SceneIndex = {
  /** The scene, then its elements from the top down. */
  elements: readonly Element[]
  structure: SceneStructure
}
/** The structure of the layer list: the same record until a layer comes, goes, moves, is opened or is closed. */
export type SceneStructure = {
  /** The place of each id in that order. */
  places: ReadonlyMap<string, number>
  /** The place of the container around each place, -1 for the scene. */
  parents: readonly number[]
  /** The containers of which the layer list shows one line alone. */
  closed: ReadonlySet<string>
  masks: ReadonlySet<string>
}

let latest: SceneIndex | undefined

/** Indexes a scene. Most edits leave every layer in its place, and then only the changed elements are entered. */
export function indexScene(scene: Scene): SceneIndex {
  latest = (latest && renewIndex(latest, scene)) ?? makeIndex(scene)
  return latest
}

function makeIndex(scene: Scene): SceneIndex {
  const elements: Element[] = []
  const places = new Map<string, number>()
  const parents: number[] = []
  const stack: [element: Element, parent: number][] = [[scene, -1]]
  for (let next = stack.pop(); next; next = stack.pop()) {
    const [element, parent] = next
    const place = elements.push(element) - 1
    places.set(element.id, place)
    parents.push(parent)
    for (const child of element.child ?? []) {
      stack.push([child, place])
    }
  }
  const getIds = (isListed: (element: Element) => boolean) => new Set(elements.filter(isListed).map(({ id }) => id))
  return { elements, structure: { places, parents, closed: getIds(isClosed), masks: getIds(isElementMask) } }
}

const isClosed = ({ child, collapse }: Element): boolean => child !== undefined && !!collapse

/** The index with the changed elements; nothing when the structure or the scene is another one. */
function renewIndex({ elements, structure }: SceneIndex, scene: Scene): SceneIndex | undefined {
  const renewed = [...elements]
  return renew(renewed, structure, elements[0] as Element, scene) ? { elements: renewed, structure } : undefined
}

function renew(elements: Element[], structure: SceneStructure, before: Element, now: Element): boolean {
  const children = now.child ?? []
  const old = before.child ?? []
  const isSame = before.id === now.id && children.length === old.length
  if (!isSame || isClosed(before) !== isClosed(now) || isElementMask(before) !== isElementMask(now)) {
    return false
  }
  elements[structure.places.get(now.id) as number] = now
  return children.every((child, at) => child === old[at] || renew(elements, structure, old[at] as Element, child))
}

export function findInIndex({ elements, structure }: SceneIndex, id: string): Element | undefined {
  return elements[structure.places.get(id) ?? -1]
}

/** The container of an element; nothing for the scene itself and for an element that is not in it. */
export function findParentInIndex({ elements, structure }: SceneIndex, id: string): ContainerElement | undefined {
  return elements[structure.parents[structure.places.get(id) ?? -1] ?? -1] as ContainerElement | undefined
}
