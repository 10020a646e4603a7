/*
 * Draws one straight line of text in an SVG. The shown width of the box is the room to which the
 * text is cut, and Letters puts the characters into the text node.
 */
import { getTextAnchorAndDx } from '../../model/texts/textBoxStyle'
import paint from '../paint/paint.module.css'
import { Letters } from './ShownText'
import type { TextProps } from './textProps'
import { useEllipsis, useShownSize, useSteadyOpacity, useTextLook } from './useTextLook'

/** One straight line, half way down the box. */
export function PlainText({ id, around, font, focusProps }: TextProps) {
  const { node, style, fill, align } = useTextLook(id, around, font)
  const { width } = useShownSize(id, around)
  const cut = useEllipsis(id, width, style)
  const steadyOpacity = useSteadyOpacity(id, around)
  // Position and anchor both follow from the alignment and must be used together.
  const [x, anchor] = getTextAnchorAndDx(align)
  return (
    <svg className={paint.textBox} role="presentation" {...focusProps}>
      <text ref={node} x={x} y="50%" textAnchor={anchor} dominantBaseline="central" fill={fill} style={style}>
        <Letters id={id} cut={cut} steadyOpacity={steadyOpacity} />
      </text>
    </svg>
  )
}
