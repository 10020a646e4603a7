import type { LucideIcon } from 'lucide-react'
import type { ComponentProps } from 'react'
import { IconButton } from './Button'
import { classes } from './classes'
import styles from './SideTab.module.css'

type SideTabProps = Omit<ComponentProps<'button'>, 'aria-label' | 'title'> & {
  label: string
  icon: LucideIcon
  /** The panel of the tab is shown. */
  isOpen?: boolean
  isAtRight?: boolean
}

/** A tab beside the canvas, which opens and closes a panel. */
export const SideTab = ({ icon: Icon, isOpen, isAtRight, ...props }: SideTabProps) => (
  <IconButton
    className={classes(styles.tab, isAtRight && styles.atRight)}
    isOn={isOpen}
    tooltipSide={isAtRight ? 'left' : 'right'}
    {...props}
  >
    <Icon className="icon" />
  </IconButton>
)
