import { type ReactNode, type RefObject, useId } from 'react'
import { toFixedNumber } from '../../../share/util/math'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { useElementValue } from '../../store/hooks'
import { useSurface } from '../surface'
import { type Fill, getConicGradient } from '../values/fills'
import { AlphaMask } from './AlphaMask'
import styles from './paint.module.css'

type GradientFill = Exclude<Fill, { kind: 'solid' | 'sweep' }>

/** The `fill` of a shape, and the name of the gradient to which it may lead. */
export function useFillAddress(id: string, fill: Fill): { name: string; paint: string } {
  const name = `${useSurface().id}Gradient${id}color`
  return { name, paint: fill.kind === 'solid' ? fill.color : `url(#${name})` }
}

/** A gradient belongs into the drawing that it colours, which fills the element's box. */
export function Gradient({ id, name, fill }: { id: string; name: string; fill: GradientFill }) {
  const size = useElementValue(id, element => {
    const { width, height } = getPlacement(element)
    return Math.max(width, height)
  })
  const stops = fill.stops.map(({ color, weight }, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: stops have nothing else to tell them apart
    <stop key={index} offset={`${weight}%`} stopColor={color} />
  ))
  if (fill.kind === 'linear') {
    const [from, to] = [fill.gradient.startPos.value, fill.gradient.endPos.value]
    const line = { x1: `${from.x}%`, y1: `${from.y}%`, x2: `${to.x}%`, y2: `${to.y}%` }
    return (
      <linearGradient id={name} gradientUnits="userSpaceOnUse" {...line}>
        {stops}
      </linearGradient>
    )
  }
  const { centerPos, radius } = fill.gradient
  const circle = {
    cx: `${centerPos.value.x}%`,
    cy: `${centerPos.value.y}%`,
    r: toFixedNumber((size * radius.value) / 100),
  }
  return (
    <radialGradient id={name} gradientUnits="userSpaceOnUse" {...circle}>
      {stops}
    </radialGradient>
  )
}

type SweepProps = {
  fill: Extract<Fill, { kind: 'sweep' }>
  /** Pixels that the shape reaches beyond the element's box. */
  margin?: number
  node?: RefObject<HTMLDivElement | null>
  /** The shape, in any colour. */
  children: ReactNode
}

/** A gradient around a centre, which only a page's background has. The shape cuts it out. */
export function SweepGradient({ fill, margin = 0, node, children }: SweepProps) {
  const mask = useId()
  const place = { inset: -margin, background: getConicGradient(fill, margin), mask: `url(#${mask})` }
  return (
    <>
      <AlphaMask id={mask} margin={margin}>
        {children}
      </AlphaMask>
      <div ref={node} className={styles.layer} style={place} />
    </>
  )
}
