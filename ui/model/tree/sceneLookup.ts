import type { ConditionalLine } from '../../../share/types/conditionalLine'
import type { ContainerElement, Element } from '../../../share/types/element'
import { isAvailableAsClipperElement } from '../elements/elementTypes'
import { findPath, searchPath } from './sceneIndex'

export function getElement(root: Element, id: string): Element {
  return getPathTo(root, id).at(-1) as Element
}

export function getElementsMap(root: Element, ids: readonly string[]): Record<string, Element> {
  return Object.fromEntries(ids.map(id => [id, getElement(root, id)]))
}

export function getElementConditionalLine(root: Element, id: string): ConditionalLine {
  return getElement(root, id).conditionalLine
}

/** The node itself or the first match below it. */
export function getElementInternal(node: Element, id: string): Element | undefined {
  return searchPath(node, id)?.at(-1)
}

export function getParent(root: Element, id: string): ContainerElement {
  return (getPathTo(root, id).at(-2) as ContainerElement | undefined) ?? throwNotFoundElement(id)
}

/** The containers above the element, root first. */
export function getParents(root: Element, id: string): ContainerElement[] {
  return getPathTo(root, id).slice(0, -1) as ContainerElement[]
}

/** The containers above the element and the element itself, root first. */
export function getPathTo(root: Element, id: string): Element[] {
  return findPath(root, id) ?? throwNotFoundElement(id)
}

export function throwNotFoundElement(id: string): never {
  throw new Error('NOT_FOUND_ELEMENT', { cause: `not found element for ${id}` })
}

/** Every descendant, each before its own children. */
export function getChildrenElements(element: Element): Element[] {
  return (element.child ?? []).flatMap(child => [child, ...getChildrenElements(child)])
}

/** The deepest container of the path, which runs from the root down, that is also above the element. */
export function getCommonParent<Container extends Element>(path: readonly Container[], id: string): Container {
  const [root] = path as [Container]
  const parents = getParents(root, id)
  const parting = path.findIndex((container, depth) => container.id !== parents[depth]?.id)
  return path.at(parting < 1 ? -1 : parting - 1) as Container
}

export function getParentByParentPath<Container extends Element>(
  path: readonly Container[],
  element: Element,
): Container | undefined {
  return path.find(container => isChildOf(container, element))
}

export function ensureSameParent(elements: readonly Element[], container: Element): boolean {
  return elements.every(element => isChildOf(container, element))
}

export function isChildOf(container: Element, element: Element): boolean {
  return !!container.child?.some(child => child.id === element.id)
}

/** A visit that answers true ends the walk. */
export type Visit = (element: Element) => unknown

/** Visits each element before its children. */
export function traverse(element: Element, visit: Visit): boolean {
  return visit(element) === true || !!element.child?.some(child => traverse(child, visit))
}

/** Visits each element after its children, and those from the last to the first. */
export function traversePost(element: Element, visit: Visit): boolean {
  return !!element.child?.toReversed().some(child => traversePost(child, visit)) || visit(element) === true
}

/** Visits the element and the containers above it, but never the root. */
export function traverseToRoot(root: Element, element: Element, visit: Visit): boolean {
  if (element.id === root.id) {
    return false
  }
  if (visit(element) === true) {
    return true
  }
  const path = findPath(root, element.id) ?? []
  for (let depth = path.length - 2; depth > 0; depth--) {
    if (visit(path[depth] as Element) === true) {
      return true
    }
  }
  return false
}

/** The ids that occur among the elements, in the elements' order or, unless it is to be kept, backwards. */
export function sortOrderFromTree(elements: readonly Element[], ids: readonly string[], keepOrder = false): string[] {
  const wanted = new Set(ids)
  const found = elements.map(element => element.id).filter(id => wanted.has(id))
  return keepOrder ? found : found.reverse()
}

/** The ids from the anchor to the clicked element, whichever comes first. */
export function updateSelectedItems(elements: readonly Element[], anchorId: string, clickedId: string): string[] {
  const ends = [anchorId, clickedId].map(id => elements.findIndex(element => element.id === id))
  const [first, last] = [Math.min(...ends), Math.max(...ends)]
  return first < 0 ? [] : elements.slice(first, last + 1).map(element => element.id)
}

export function removeChild(container: Element, id: string): void {
  const children = container.child ?? []
  const position = children.findIndex(child => child.id === id)
  if (position >= 0) {
    setChildren(container, children.toSpliced(position, 1))
  }
}

/** Moves a child to another place. `to` counts without the child itself. */
export function reorderChild(container: ContainerElement, from: number, to: number): void {
  const children = [...container.child]
  children.splice(to, 0, ...children.splice(from, 1))
  setChildren(container, children)
}

/** Replaces the whole list: in a working copy, each entry that is shifted would cost as much. */
export function setChildren(container: Element, children: Element[]): void {
  container.child = children
  renewClipper(container)
}

/**
 * Makes the first child of a mask its clipper. A mask whose clipper has left, or has given its place to a layer that
 * can't clip, keeps the old id: it has lost its shape, and the canvas dissolves it.
 */
export function renewClipper(container: Element): void {
  if (container.type !== 'mask') {
    return
  }
  const { clipper, child: [first, ...others] = [] } = container
  const canFollow = first && isAvailableAsClipperElement(first) && others.some(({ id }) => id === clipper)
  if (first && (!clipper || canFollow)) {
    container.clipper = first.id
  }
}
