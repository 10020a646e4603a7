/*
 * Draws a text as a row of pictures, one VectorImage for each placed glyph. getLineOptions settles
 * size, alignment and ellipsis font, ShownText supplies the string, and drawLine places the glyphs
 * and splits them into two groups, one faded through useOpacity and one with a steady opacity.
 * Nothing is drawn while the store has no pictures for the font.
 */
import { type ReactNode, useRef } from 'react'
import type { BitmapFont } from '../../../share/types/projectDocument'
import { getTextEllipsis } from '../../model/elements/derivedAccessors'
import { ELLIPSIS, getEllipsisWidth, getFontFamily, quoteFamily } from '../../model/texts/textMeasurement'
import type { ElementRecord } from '../../store/elementRecords'
import { useElementValue, useSteadyValue } from '../../store/hooks'
import { getBitmapFont } from '../../store/select/settings'
import { TintFilter, useTintFilter } from '../paint/Picture'
import paint from '../paint/paint.module.css'
import { useOpacity } from '../paint/useColor'
import { VectorImage } from '../paint/VectorImage'
import { type PlacedGlyph, placeGlyphs } from '../values/glyphs'
import { ShownText } from './ShownText'
import type { TextProps } from './textProps'
import { useIsSteady, useShownSize, useSteadyOpacity, useTextColor } from './useTextLook'

/** A line of pictures, one or more characters each. */
export function BitmapText({ id, around, font, focusProps }: TextProps) {
  const node = useRef<SVGGElement>(null)
  const pictures = useSteadyValue(getBitmapFont(font.name))
  const { size, align, ellipsisFont } = useElementValue(id, element => getLineOptions(element, pictures))
  const { width, height } = useShownSize(id, around)
  const { tint, filter } = useTintFilter(useTextColor(id, around), around)
  const steadyOpacity = useSteadyOpacity(id, around)
  useOpacity(node, id, around, { ignoresExpression: useIsSteady(id) })

  const drawLine = (text: string, font: BitmapFont): ReactNode => {
    const ellipsisWidth = ellipsisFont === undefined ? undefined : getEllipsisWidth(size, ellipsisFont)
    const { glyphs, x, end } = placeGlyphs(text, font, { size, width, align, ellipsisWidth })
    // With a steady opacity, the glyphs of "12:30" go to the second group and the colon alone
    // stays in the first. Without one, all glyphs are in the first group and fade together.
    const isSteady = ({ key }: PlacedGlyph) => steadyOpacity !== undefined && key !== ':'
    // The key needs the place as well, since a character can come twice, as in "11:11".
    const draw = ({ key, at, src, x, width }: PlacedGlyph) => (
      <VectorImage key={`${at} ${key}`} address={src} x={x} width={width} height={size} />
    )
    // Centres the line in the box: a height of 60 and a size of 24 move it down by 18. The filter
    // sits on the outer group, so it covers both inner groups and the ellipsis.
    return (
      <g transform={`translate(${x} ${(height - size) / 2})`} filter={filter}>
        <g ref={node}>
          {glyphs.filter(glyph => !isSteady(glyph)).map(draw)}
          {end !== undefined && (
            <text
              x={end}
              y={size}
              fontSize={size}
              fontFamily={ellipsisFont && quoteFamily(ellipsisFont)}
              letterSpacing="-1"
              fill="#fff"
            >
              {ELLIPSIS}
            </text>
          )}
        </g>
        <g opacity={steadyOpacity}>{glyphs.filter(isSteady).map(draw)}</g>
      </g>
    )
  }
  return pictures ? (
    <svg className={paint.textBox} role="img" aria-label="Text" {...focusProps}>
      {tint && <TintFilter tint={tint} />}
      <ShownText id={id}>{text => drawLine(text, pictures)}</ShownText>
    </svg>
  ) : null
}

const DEFAULT_SIZE = 24

function getLineOptions(element: ElementRecord, pictures: BitmapFont | undefined) {
  const appearance = element.categories.textAppearance?.properties
  const ownSize = appearance?.applyBitmapFontSize.value ? pictures?.size : undefined
  // The font's own size counts if the element asks for it and it is neither missing nor -1,
  // otherwise textSize does. With -1 and a textSize of 36 the result is 36. The || also replaces a
  // size of 0 by the default.
  return {
    size: (ownSize !== undefined && ownSize !== -1 ? ownSize : appearance?.textSize.value) || DEFAULT_SIZE,
    align: appearance?.textAlign.value ?? 'center',
    ellipsisFont: appearance && getTextEllipsis(element) ? getFontFamily(appearance.ttf.value) : undefined,
  }
}
