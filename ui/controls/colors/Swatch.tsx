import type { ComponentProps, CSSProperties } from 'react'
import { PlainButton } from '../Button'
import { classes } from '../classes'
import { Tooltip } from '../Tooltip'
import styles from './Swatch.module.css'

type SwatchProps = Omit<ComponentProps<'button'>, 'color' | 'title'> & {
  /** Tooltip, and name for screen readers. */
  label: string
  /** CSS text of a colour or a gradient; none for several that differ. */
  color?: string
  size?: 'chip'
  isPicked?: boolean
}

/** A button that shows a colour, on a chequered ground where that lets light through. */
export function Swatch({ label, color, size, isPicked, ...props }: SwatchProps) {
  const layer = color?.includes('gradient') ? color : `linear-gradient(${color}, ${color})`
  return (
    <Tooltip title={label}>
      <PlainButton
        aria-label={label}
        aria-pressed={isPicked}
        {...props}
        className={classes(styles.swatch, size && styles[size], !color && styles.mixed)}
        style={{ '--color': layer } as CSSProperties}
      />
    </Tooltip>
  )
}
