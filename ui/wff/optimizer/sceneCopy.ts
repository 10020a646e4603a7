import type { ContainerElement, Element } from '../../../share/types/element'
import { deepClone } from '../../../share/util/objects'
import { isElementComplicationSlot } from '../../model/elements/elementTypes'
import type { ConversionContext } from '../context'

/**
 * A container whose tree can change. Its elements share their categories with the document, because copying these
 * would take longer than writing them. Damaged elements are left out.
 */
export function copyContainer<Container extends Element>(
  context: ConversionContext,
  container: Container,
): Container & ContainerElement {
  return { ...container, child: copyComplete(context, container.child) }
}

function copyComplete(context: ConversionContext, elements: readonly Element[] = []): Element[] {
  return elements.flatMap(element => {
    if (!isComplete(element)) {
      context.leftOut.push(`"${element?.name}", which is damaged`)
      return []
    }
    assertBox(element)
    if (isElementComplicationSlot(element)) {
      return copySlot(context, element)
    }
    return element.child ? copyContainer(context, element) : element
  })
}

/** A slot also has its place, its settings and its layouts changed, but never what these hold. */
function copySlot(context: ConversionContext, slot: Element): Element {
  const types = Object.entries(slot.complicationTypes ?? {}).map(([type, info]) => {
    const layouts = Object.entries(info.layouts).map(
      ([name, layout]) => [name, { ...layout, elements: copyComplete(context, layout.elements) }] as const,
    )
    return [type, { ...info, layouts: Object.fromEntries(layouts) }] as const
  })
  return {
    ...copyContainer(context, slot),
    categories: deepClone(slot.categories),
    complicationTypes: Object.fromEntries(types),
  }
}

/** A box that isn't whole would put the element somewhere else, so the conversion ends. */
function assertBox({ name, categories: { placement, dimension, rotate } }: Element): void {
  const missing = [
    placement && !placement.properties.position?.value && 'position',
    dimension && !Number.isFinite(dimension.properties.width?.value) && 'width',
    dimension && !Number.isFinite(dimension.properties.height?.value) && 'height',
    rotate && !Number.isFinite(rotate.properties.rotation?.value) && 'rotation',
    rotate && !rotate.properties.pivot?.value && 'pivot',
  ].filter(Boolean)
  if (missing.length > 0) {
    throw new Error(`"${name}" can't be written: it has no ${missing.join(', ')}`)
  }
}

function isComplete(element: Partial<Element> | null): boolean {
  if (!element?.categories || !element.conditionalLine) {
    return false
  }
  if (typeof element.id !== 'string' || typeof element.name !== 'string') {
    return false
  }
  return Object.values(element.categories).every(category => category === undefined || category?.properties)
}
