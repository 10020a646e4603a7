import type { Element } from '../../share/types/element'
import { getBandOutline } from '../face/values/arcs'
import { isElementArc, isElementComplicationSlot } from '../model/elements/elementTypes'
import { getArcRing } from '../model/geometry/rings'
import { useAppSelector, useElementValue } from '../store/hooks'
import { getZoomLevel } from '../store/select/editor'
import { getLineWidth } from './geometry/handles'

/** What is drawn around a selected layer: itself, when it is an arc, or the arcs in a slot. */
export function getArcElements(element: Element): Element[] {
  if (isElementArc(element)) {
    return [element]
  }
  return isElementComplicationSlot(element) ? element.child.filter(isElementArc) : []
}

/** The edge of the band that an arc covers, in the space of its box. */
export function BoundingArc({ id, color }: { id: string; color: string }) {
  const zoom = useAppSelector(getZoomLevel)
  const d = useElementValue(id, element => {
    const ring = getArcRing(element as Element)
    return ring && getBandOutline(ring, element.categories.dimension?.properties.cap?.value)
  })
  return <path d={d} fill="none" stroke={color} strokeWidth={getLineWidth(zoom)} />
}
