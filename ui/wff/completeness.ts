import type { Element } from '../../share/types/element'
import type { ConversionContext } from './context'

/** Damaged documents may hold elements that lack what every element has. They are left out, below all containers. */
export function removeIncompleteElements(context: ConversionContext, container: Element): void {
  container.child = (container.child ?? []).filter(child => keepComplete(context, child))
  for (const info of Object.values(container.complicationTypes ?? {})) {
    for (const layout of Object.values(info.layouts)) {
      layout.elements = layout.elements.filter(part => keepComplete(context, part))
    }
  }
}

function keepComplete(context: ConversionContext, element: Element): boolean {
  if (!isComplete(element)) {
    context.leftOut.push(`"${element?.name}", which is damaged`)
    return false
  }
  if (element.child) removeIncompleteElements(context, element)
  return true
}

function isComplete(element: Partial<Element> | null): boolean {
  if (!element?.categories || !element.conditionalLine) return false
  if (typeof element.id !== 'string' || typeof element.name !== 'string') return false
  return Object.values(element.categories).every(category => category === undefined || category?.properties)
}
