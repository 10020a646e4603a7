import type { ReactNode } from 'react'
import styles from './paint.module.css'

type AlphaMaskProps = { id: string; margin: number; children: ReactNode }

/**
 * Shows as much of a page's box as the drawing is opaque. The box has to reach `margin` pixels beyond the element:
 * anything outside of the box would show unmasked.
 */
export const AlphaMask = ({ id, margin, children }: AlphaMaskProps) => (
  <svg className={styles.drawing} aria-hidden="true">
    <mask id={id} className={styles.alphaMask} x="0" y="0" width="1" height="1">
      <g transform={`translate(${margin} ${margin})`}>{children}</g>
    </mask>
  </svg>
)
