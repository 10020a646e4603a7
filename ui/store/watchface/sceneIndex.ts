import type { ContainerElement, Element, Scene } from '../../../share/types/element'
import { isElementMask } from '../../model/elements/elementTypes'

/** Everything in the scene, by the order of the layer list and by ids. */
export type SceneIndex = {
  /** The scene first, then what lies on top. */
  elements: readonly Element[]
  structure: SceneStructure
}
/** What the layer list goes by. The same record until a layer comes, goes or moves, or until one is opened or closed. */
export type SceneStructure = {
  /** Of each id in that order. */
  places: ReadonlyMap<string, number>
  /** The place of the container around each place, -1 for the scene. */
  parents: readonly number[]
  /** Containers of which only one line is shown. */
  closed: ReadonlySet<string>
  masks: ReadonlySet<string>
}

let latest: SceneIndex | undefined

/** Most edits leave every layer in its place, and then only the elements that they have changed are entered. */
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

/** Nothing when the structure is another one, or when this is another scene. */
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

/** Nothing for the scene itself and for what is not in it. */
export function findParentInIndex({ elements, structure }: SceneIndex, id: string): ContainerElement | undefined {
  return elements[structure.parents[structure.places.get(id) ?? -1] ?? -1] as ContainerElement | undefined
}
