import { type RefObject, useRef } from 'react'
import type { Stage } from './gestures/stage'
import styles from './Marks.module.css'

type MarksRecord = Pick<Stage, 'draw' | 'tell'> & {
  paths: RefObject<SVGSVGElement | null>
  label: RefObject<HTMLOutputElement | null>
}

/** The marks that gestures draw without React. */
export function useMarks(): MarksRecord {
  const paths = useRef<SVGSVGElement>(null)
  const label = useRef<HTMLOutputElement>(null)
  return {
    paths,
    label,
    draw: (mark, path) => paths.current?.querySelector(`[data-mark=${mark}]`)?.setAttribute('d', path),
    tell(text, at) {
      if (label.current) {
        label.current.textContent = text
        label.current.style.translate = at ? `${at.clientX}px ${at.clientY}px` : ''
      }
    },
  }
}

/** A text beside the pointer. */
export const MarkLabel = ({ marks }: { marks: MarksRecord }) => <output ref={marks.label} className={styles.label} />

export const Marks = ({ marks }: { marks: MarksRecord }) => (
  <svg ref={marks.paths} className={styles.marks} aria-hidden="true">
    <path data-mark="snap" className={styles.snap} />
    <path data-mark="guide" className={styles.guide} />
    <path data-mark="band" className={styles.band} />
  </svg>
)
