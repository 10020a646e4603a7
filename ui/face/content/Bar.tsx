/*
 * Draws a progress bar as two stroked SVG paths, the whole track and, on top of it, the filled
 * share. Bar chooses the paint and the style property that fades, and Lines owns the paths. Lines
 * writes their geometry straight into the DOM from a useNumbers callback: it reads value, minimum
 * and maximum, from complication data or the element's own range, turns them into a share, and the
 * share into the two paths.
 */
import { useRef } from 'react'
import type { DataSources } from '../../../share/types/dataSources'
import { convertNumber } from '../../data/expression/previewValues'
import { getBackgroundOpacity, getDimensionThickness } from '../../model/elements/elementAccessors'
import { hasColorExpression } from '../../model/elements/expressions'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { isCircularProgressBar } from '../../model/geometry/rings'
import type { ElementRecord } from '../../store/elementRecords'
import { useElementValue } from '../../store/hooks'
import { getComplicationRange } from '../../store/select/complicationData'
import { Gradient, SweepGradient, useFillAddress } from '../paint/Gradient'
import paint from '../paint/paint.module.css'
import { useOpacity } from '../paint/useColor'
import { useFill } from '../paint/useFill'
import { useNumbers, useSurface } from '../surface'
import { getBarPaths, getFilledShare } from '../values/bars'
import { getShownSize } from '../values/placement'
import type { ContentProps } from './contentProps'
import { type AskPart, usePart } from './usePart'

/** A line or a part of a ring, filled as far as its value goes. */
export function Bar({ id, around }: ContentProps) {
  const fill = useFill(id, around)
  const { name, paint: color } = useFillAddress(id, fill)
  const thickness = useElementValue(id, getBarThickness)
  // A translucent colour lets the track shine through the filled part. An expression fades both as one.
  const fading = useElementValue(id, element => (hasColorExpression(element) ? 'opacity' : 'strokeOpacity'))
  // SVG has no sweep gradient that a stroke could use, so the lines are plain white here and the
  // colours are left to SweepGradient.
  if (fill.kind === 'sweep') {
    return (
      <SweepGradient fill={fill} margin={thickness}>
        <Lines key={fading} id={id} around={around} color="#fff" fading={fading} />
      </SweepGradient>
    )
  }
  // A changed key replaces the group, so a style set under one fading property is gone when the
  // other takes over.
  return (
    <svg className={paint.drawing} aria-hidden="true">
      {fill.kind !== 'solid' && <Gradient id={id} name={name} fill={fill} />}
      <Lines key={fading} id={id} around={around} color={color} fading={fading} />
    </svg>
  )
}

/** A straight bar is as thick as it is high. */
const getBarThickness = (element: ElementRecord): number =>
  isCircularProgressBar(element) ? getDimensionThickness(element) : getPlacement(element).height

type LinesProps = ContentProps & { color: string; fading: 'opacity' | 'strokeOpacity' }

function Lines({ id, around, color, fading }: LinesProps) {
  const lines = useRef<SVGGElement>(null)
  useOpacity(lines, id, around, { style: fading })
  const { ask } = usePart(id)
  const categories = useElementValue(id, ({ categories: { dimension, range, progressBarType } }) => ({
    ...{ dimension, range, progressBarType },
  }))
  // Stored in percent: 40 becomes an opacity of 0.4 on the track. An element without a background
  // opacity gets 100, a fully opaque track.
  const trackOpacity = useElementValue(id, element => getBackgroundOpacity(element) ?? 100)
  useNumbers(
    useSurface(),
    lines,
    (group, moment) => {
      // This record holds nothing but the id and the three categories picked above. If one of the
      // helpers below comes to read another category, add it to that selection, since the cast
      // keeps the type checker from noticing.
      const bar = { id, categories } as ElementRecord
      const share = getShare(bar, ask, moment)
      const size = getShownSize(bar, around.stretch, moment)
      // Without a share both paths become empty, so the track disappears together with the filled
      // part.
      const { track, filled } = share === undefined ? { track: '', filled: '' } : getBarPaths(bar, size, share)
      // The order is that of the two path elements below: first the track, then the filled part,
      // which is painted over it.
      const [whole, part] = group.children
      setAttribute(group, 'stroke-width', String(getShownThickness(bar, size.height, moment)))
      setAttribute(whole, 'd', track)
      setAttribute(part, 'd', filled)
    },
    true,
  )
  return (
    <g ref={lines} fill="none" stroke={color} strokeLinecap={categories.dimension?.properties.cap?.value}>
      <path opacity={trackOpacity / 100} />
      <path />
    </g>
  )
}

/** With each second mostly the filled part changes, and reading costs less than writing the same again. */
function setAttribute(node: globalThis.Element | undefined, name: string, value: string): void {
  // An attribute not yet written reads as null, so even an empty first value gets written.
  if (node && node.getAttribute(name) !== value) {
    node.setAttribute(name, value)
  }
}

/** The filled share. Undefined while a part of a complication has no data. */
function getShare(bar: ElementRecord, ask: AskPart, moment: DataSources | undefined): number | undefined {
  // A complication part wins as soon as it exists, even with undefined data: the element's own
  // range doesn't fill the gap.
  const [value, min, max] = (['value', 'min', 'max'] as const).map(key => {
    const part = ask((state, element, preview) => getComplicationRange(state, element, key, preview), moment)
    return part ? part.data : getNumber(bar.categories.range?.properties[key], moment)
  })
  // Compared with undefined because 0 is a proper number here: value 0, minimum 0 and maximum 100
  // still give a share.
  return value === undefined || min === undefined || max === undefined ? undefined : getFilledShare(value, min, max)
}

function getShownThickness(bar: ElementRecord, height: number, moment: DataSources | undefined): number {
  const { dimension } = bar.categories
  // A ring's thickness may come from an expression, so a result of -3 is raised to 0, and a
  // missing one counts as 0.
  return isCircularProgressBar(bar) ? Math.max(getNumber(dimension?.properties.thickness, moment) ?? 0, 0) : height
}

function getNumber(property: { value: number; expression?: unknown } | undefined, moment: DataSources | undefined) {
  const expression = typeof property?.expression === 'string' ? property.expression : undefined
  // Without a moment the stored number counts and the expression is ignored. A missing property
  // gives undefined, which the callers handle.
  return property && moment ? convertNumber({ value: property.value, expression }, moment) : property?.value
}
