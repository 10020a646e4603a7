import type { Element } from '../share/types/element'

/** The least that a move can cost: the path to the element copied, with two new numbers at its end. */
export function movePlain<Node extends Element>(element: Node, [position, ...below]: number[], at: number): Node {
  if (position !== undefined) {
    const child = element.child?.with(position, movePlain(element.child[position] as Element, below, at))
    return { ...element, child }
  }
  const { categories } = element
  const placement = { ...categories.placement, properties: { position: { value: { x: at, y: at } } } }
  return { ...element, categories: { ...categories, placement } }
}
