import { useRef } from 'react'
import { getArcRing } from '../../model/geometry/rings'
import { useElementValue } from '../../store/hooks'
import { SweepGradient, useFillAddress } from '../paint/Gradient'
import paint from '../paint/paint.module.css'
import { useOpacity } from '../paint/useColor'
import { useFill } from '../paint/useFill'
import { getRingPath } from '../values/arcs'
import type { ContentProps } from './contentProps'

/** A part of a ring. The outline's settings have no effect. */
export function ArcShape({ id, around }: ContentProps) {
  const drawing = useRef<SVGSVGElement>(null)
  const sweep = useRef<HTMLDivElement>(null)
  const fill = useFill(id, around)
  const { paint: color } = useFillAddress(id, fill)
  const { d, thickness, cap } = useElementValue(id, element => {
    const ring = getArcRing(element)
    const cap = element.categories.dimension?.properties.cap?.value ?? 'butt'
    return { d: ring && getRingPath(ring), thickness: ring?.thickness, cap }
  })
  useOpacity(drawing, id, around)
  useOpacity(sweep, id, around)
  const line = (
    <path
      d={d}
      fill="none"
      stroke={fill.kind === 'solid' ? color : '#fff'}
      strokeWidth={thickness}
      strokeLinecap={cap}
    />
  )
  return fill.kind === 'sweep' ? (
    <SweepGradient node={sweep} fill={fill} margin={thickness}>
      {line}
    </SweepGradient>
  ) : (
    <svg ref={drawing} className={paint.drawing} aria-hidden="true">
      {line}
    </svg>
  )
}
