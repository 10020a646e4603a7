import { type MouseEventHandler, type ReactNode, useLayoutEffect, useRef } from 'react'
import { CutText } from '../../controls/CutText'
import { useAppSelector } from '../../store/hooks'
import { getStyleOptionName } from '../../store/select/styleGroupNames'
import styles from './OptionGrid.module.css'

const COLUMNS = 4
/** Half of --options-height: two rows are in sight. */
const ROW_HEIGHT = 139

/** The first scroll, in pixels, brings the option in use into sight. */
export const getFirstScroll = (chosen: number): number =>
  chosen < 2 * COLUMNS ? 0 : ROW_HEIGHT * Math.floor(chosen / COLUMNS)

type OptionGridProps = { chosen: number; onContextMenu?: MouseEventHandler; children: ReactNode }

/** The grid scrolls by itself only when it appears, not when another option is chosen. */
export function OptionGrid({ chosen, onContextMenu, children }: OptionGridProps) {
  const grid = useRef<HTMLUListElement>(null)
  const first = useRef(chosen)
  useLayoutEffect(() => {
    grid.current?.scrollTo({ top: getFirstScroll(first.current) })
  }, [])
  return (
    <ul ref={grid} className={styles.grid} onContextMenu={onContextMenu}>
      {children}
    </ul>
  )
}

export function OptionName({ id, index }: { id: string; index: number }) {
  const name = useAppSelector(state => getStyleOptionName(state, id, index))
  return <CutText text={name} className={styles.name} />
}
