import { type RefObject, useRef } from 'react'
import type { RgbaColor } from '../../../share/types/color'
import { useSurface } from '../surface'
import type { Surroundings } from '../values/surroundings'
import styles from './paint.module.css'
import { getPictureTint, type Tint } from './tint'
import { useColor, useOpacity } from './useColor'
import { VectorImage } from './VectorImage'

type PictureProps = {
  id: string
  around: Surroundings
  /** An address as documents hold it, or a data URL. */
  address: string | undefined
  isGrey?: boolean
  node?: RefObject<SVGSVGElement | null>
}

/** A picture in the element's colour, stretched over its box. Without an address nothing is drawn. */
export function Picture({ id, around, address, isGrey, node }: PictureProps) {
  const own = useRef<SVGSVGElement>(null)
  const drawing = node ?? own
  const color = useColor(id, around)
  const { tint, filter } = useTintFilter(color, around, isGrey)
  useOpacity(drawing, id, around)
  return address ? (
    <svg ref={drawing} className={styles.drawing} aria-hidden="true">
      {tint && <TintFilter tint={tint} />}
      <VectorImage address={address} width="100%" height="100%" filter={filter} />
    </svg>
  ) : null
}

/** The filter for the pictures of an element. Of a clipper only the shape counts. */
export function useTintFilter(color: RgbaColor, { isClipper }: Surroundings, isGrey = false) {
  const { id } = useSurface()
  const plain = isClipper ? undefined : getPictureTint(color, isGrey)
  const tint = plain && { ...plain, name: id + plain.name }
  return { tint, filter: tint && `url(#${tint.name})` }
}

export const TintFilter = ({ tint: { name, matrix } }: { tint: Tint }) => (
  <filter id={name} x="0" y="0" width="100%" height="100%" colorInterpolationFilters="sRGB">
    <feColorMatrix values={matrix} />
  </filter>
)
