import { Tooltip } from '@base-ui/react/tooltip'
import type { ReactElement, ReactNode } from 'react'
import styles from './Tooltip.module.css'
import { useAnchorPage } from './useAnchorPage'

type PictureTooltipProps = {
  /** An `img`, drawn once the pointer rests on the small one. */
  picture: ReactNode
  name?: string
  /** The small picture: one element, or a control that passes its inputs on to one. */
  children: ReactElement
}

/** Shows a small picture larger, after a rest of the pointer that a press or a drag does not reach. */
export function PictureTooltip({ picture, name, children }: PictureTooltipProps) {
  const { anchor, container } = useAnchorPage()
  return (
    <Tooltip.Root disableHoverablePopup>
      <Tooltip.Trigger ref={anchor} delay={DELAY} render={children} />
      <Tooltip.Portal container={container}>
        <Tooltip.Positioner side="left" sideOffset={8} collisionPadding={4}>
          <Tooltip.Popup className={styles.picture}>
            {picture}
            {name}
          </Tooltip.Popup>
        </Tooltip.Positioner>
      </Tooltip.Portal>
    </Tooltip.Root>
  )
}

/** Milliseconds. */
const DELAY = 800
