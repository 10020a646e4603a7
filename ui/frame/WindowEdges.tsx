import { type CSSProperties, useEffect, useRef } from 'react'
import type { Edges } from '../../share/types/requests/desktop'
import { dragBy, isFrameless } from '../desktop/windows'
import styles from './WindowEdges.module.css'

const WIDTH = 4
const CORNER = 10

const PLACES: { edges: Edges; cursor: string; place: CSSProperties }[] = [
  { edges: { top: true }, cursor: 'ns-resize', place: { inset: '0 0 auto', height: WIDTH } },
  { edges: { bottom: true }, cursor: 'ns-resize', place: { inset: 'auto 0 0', height: WIDTH } },
  { edges: { left: true }, cursor: 'ew-resize', place: { inset: '0 auto 0 0', width: WIDTH } },
  { edges: { right: true }, cursor: 'ew-resize', place: { inset: '0 0 0 auto', width: WIDTH } },
  { edges: { top: true, left: true }, cursor: 'nwse-resize', place: { top: 0, left: 0 } },
  { edges: { top: true, right: true }, cursor: 'nesw-resize', place: { top: 0, right: 0 } },
  { edges: { bottom: true, left: true }, cursor: 'nesw-resize', place: { bottom: 0, left: 0 } },
  { edges: { bottom: true, right: true }, cursor: 'nwse-resize', place: { bottom: 0, right: 0 } },
]

/** Strips along the edges, by which the frameless window is resized. */
export function WindowEdges() {
  return isFrameless() && PLACES.map(place => <Edge key={JSON.stringify(place.edges)} {...place} />)
}

function Edge({ edges, cursor, place }: (typeof PLACES)[number]) {
  const strip = useRef<HTMLDivElement>(null)
  useEffect(() => (strip.current ? dragBy(strip.current, edges) : undefined), [edges])
  const isCorner = Object.keys(edges).length === 2
  return (
    <div
      ref={strip}
      className={styles.edge}
      style={{ cursor, ...(isCorner && { width: CORNER, height: CORNER }), ...place }}
    />
  )
}
