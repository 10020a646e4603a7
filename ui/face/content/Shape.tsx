/*
 * Draws rectangles and ellipses, which differ only in the form handed to Shape. Fill and outline
 * normally share one SVG. With a sweep the form is used twice: inside SweepGradient for the fill,
 * and in the SVG for the outline alone.
 */
import { type ReactElement, useRef } from 'react'
import { colorToHex } from '../../../share/util/colors'
import { useElementValue } from '../../store/hooks'
import { Gradient, SweepGradient, useFillAddress } from '../paint/Gradient'
import paint from '../paint/paint.module.css'
import { useColor, useOpacity } from '../paint/useColor'
import { useFill } from '../paint/useFill'
import type { ContentProps } from './contentProps'

/** A rectangle may have round corners. */
export const Rectangle = (props: ContentProps) => <Shape {...props} form={<Box id={props.id} />} />
export const Ellipse = (props: ContentProps) => (
  <Shape {...props} form={<ellipse cx="50%" cy="50%" rx="50%" ry="50%" />} />
)

/** A form that fills the element's box. The outline lies half outside. */
function Shape({ id, around, form }: ContentProps & { form: ReactElement }) {
  const drawing = useRef<SVGSVGElement>(null)
  const sweep = useRef<HTMLDivElement>(null)
  const fill = useFill(id, around)
  const { name, paint: color } = useFillAddress(id, fill)
  const stroke = useColor(id, around, 'stroke')
  // An element without a stroke counts as 0 thick, and its outline is then painted with "none".
  const thickness = useElementValue(id, ({ categories }) => categories.stroke?.properties.thickness.value ?? 0)
  // Fill and outline fade separately, so each has its own property. A plain opacity on the SVG
  // would fade both at once.
  useOpacity(drawing, id, around, { style: 'fillOpacity' })
  useOpacity(drawing, id, around, { style: 'strokeOpacity', part: 'stroke' })
  // The sweep holds nothing but the fill, so here a plain opacity is enough.
  useOpacity(sweep, id, around)
  const isSweep = fill.kind === 'sweep'
  return (
    <>
      {isSweep && (
        <SweepGradient node={sweep} fill={fill}>
          {form}
        </SweepGradient>
      )}
      <svg ref={drawing} className={paint.drawing} aria-hidden="true">
        {(fill.kind === 'linear' || fill.kind === 'radial') && <Gradient id={id} name={name} fill={fill} />}
        <g fill={isSweep ? 'none' : color} stroke={thickness > 0 ? colorToHex(stroke) : 'none'} strokeWidth={thickness}>
          {form}
        </g>
      </svg>
    </>
  )
}

function Box({ id }: { id: string }) {
  const radius = useElementValue(id, ({ categories }) => categories.corner?.properties.radius.value)
  // Without a radius both attributes are left out and the corners are square.
  return <rect width="100%" height="100%" rx={radius?.x} ry={radius?.y} />
}
