import type { ComponentProps } from 'react'
import { PopoverFrame } from '../PopoverFrame'
import { Expression } from './Expression'
import styles from './Expression.module.css'

type PopoverExpressionProps = ComponentProps<typeof Expression> &
  Pick<ComponentProps<typeof PopoverFrame>, 'getOpener'> & {
    /** The field that it opens under. */
    anchor: HTMLElement | null
  }

/** The tags and functions for a field. A press outside drops what was typed. */
export const PopoverExpression = ({ anchor, getOpener, ...expression }: PopoverExpressionProps) => (
  <PopoverFrame
    anchor={anchor}
    getOpener={getOpener}
    className={styles.popover}
    onClose={() => expression.onClose(false, '')}
  >
    <Expression {...expression} />
  </PopoverFrame>
)
