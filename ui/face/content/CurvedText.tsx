/*
 * Runs one line of text along an arc by means of an SVG textPath. useTextArc derives the arc from
 * the element's ring and shown size. Its length is the room to which the text is cut, and its path
 * is drawn without paint so that textPath can refer to it. On an editable surface, a selected
 * element also gets guide lines.
 */
import { type Arc, getEndAngle, makeArcPath } from '../../../share/util/angles'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { getTextRing, type Ring } from '../../model/geometry/rings'
import { useElementValue, useSteadyValue } from '../../store/hooks'
import { isSelectedElement } from '../../store/select/selection'
import { LAYER_COLORS } from '../../store/variables'
import paint from '../paint/paint.module.css'
import { useSurface } from '../surface'
import { getArcLength, getRingArc } from '../values/arcs'
import { Letters } from './ShownText'
import type { TextProps } from './textProps'
import { useEllipsis, useShownSize, useSteadyOpacity, useTextLook } from './useTextLook'

/**
 * Offset and anchor belong together: at 50% with "middle" the text spreads evenly to both sides of
 * the arc's middle.
 */
const OFFSETS = { start: ['0%', 'start'], center: ['50%', 'middle'], end: ['100%', 'end'] } as const

/** One line along an ellipse. */
export function CurvedText({ id, around, font, focusProps }: TextProps) {
  const { id: surface, isEditable } = useSurface()
  const { node, style, fill, align } = useTextLook(id, around, font)
  const arc = useTextArc(id, useShownSize(id, around))
  const cut = useEllipsis(id, arc ? getArcLength(arc) : 0, style)
  const steadyOpacity = useSteadyOpacity(id, around)
  const [startOffset, anchor] = OFFSETS[align] ?? OFFSETS.center
  // SVG ids count for the whole page. With the surface in the id, the same element drawn on two
  // surfaces keeps two paths, and each text finds its own.
  const path = `${surface}curve_${id}`
  return (
    <svg className={paint.drawing} role="presentation" {...focusProps}>
      {arc && <path id={path} d={makeArcPath(arc)} fill="none" />}
      <text ref={node} dominantBaseline="central" textAnchor={anchor} fill={fill} style={style}>
        <textPath href={`#${path}`} startOffset={startOffset}>
          <Letters id={id} cut={cut} steadyOpacity={steadyOpacity} />
        </textPath>
      </text>
      {isEditable && <Guides id={id} />}
    </svg>
  )
}

function useTextArc(id: string, size: { width: number; height: number }): Arc | undefined {
  return useElementValue(id, element => {
    const ring = getTextRing(element)
    const stored = getPlacement(element)
    // Only the difference from the stored box is handed on: a box stored as 200 by 200 and shown
    // as 220 by 200 gives a growth of 20 and 0.
    const growth = { width: size.width - stored.width, height: size.height - stored.height }
    return ring && getRingArc(ring, growth)
  })
}

/** The inner edge of the band in which a selected text runs: the whole ellipse, and the text's part of it. */
function Guides({ id }: { id: string }) {
  const isSelected = useSteadyValue(state => isSelectedElement(state, id))
  const color = useElementValue(id, ({ layerItemColor }) => LAYER_COLORS[layerItemColor])
  const lines = useElementValue(id, element => {
    const ring = getTextRing(element)
    return ring && getGuidePaths(ring)
  })
  return isSelected && lines ? (
    <g fill="none" stroke={color}>
      <path d={lines.whole} strokeDasharray="4" />
      <path d={lines.used} strokeWidth="2" />
    </g>
  ) : null
}

function getGuidePaths(ring: Ring): { whole: string; used: string } {
  // The doubled thickness moves the arc inwards, from the line of the text to the inner edge of
  // the band. The copy leaves the element's ring untouched.
  const arc = getRingArc({ ...ring, thickness: 2 * ring.thickness })
  // Both paths share one ellipse and one direction; the whole one merely has its angles replaced
  // by a full turn.
  return {
    whole: makeArcPath({ ...arc, startAngle: 0, endAngle: getEndAngle(0, 360, arc.cw) }),
    used: makeArcPath(arc),
  }
}
