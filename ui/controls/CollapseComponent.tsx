import { ChevronDown, ChevronRight } from 'lucide-react'
import { type KeyboardEvent, type ReactNode, useState } from 'react'
import { PlainButton } from './Button'
import styles from './CollapseComponent.module.css'
import { CutText } from './CutText'
import { classes } from './classes'

type CollapseComponentProps = {
  title: string
  /** A section that can't be used shows its title alone. */
  enabled?: boolean
  /** Whether the section is open at first. */
  open?: boolean
  /** The Tab key leads to this title, and the arrow keys from there to those of the other sections. */
  isReached?: boolean
  /** Gets what the click asks for, also while the section can't be used. */
  onExpandClick?: (isOpen: boolean) => void
  children: ReactNode
}

/** A titled section of a side panel, which a click on its title folds and unfolds. */
export function CollapseComponent(props: CollapseComponentProps) {
  const { title, enabled = true, open = true, isReached = false, onExpandClick, children } = props
  const [isOpen, setIsOpen] = useState(open)
  const Arrow = isOpen ? ChevronDown : ChevronRight
  return (
    // Several sections have a "Color" and an "Opacity", so screen readers tell which one they are in.
    <section aria-label={title} className={styles.section}>
      <PlainButton
        className={classes(styles.title, !enabled && styles.off)}
        aria-disabled={!enabled}
        aria-expanded={enabled ? isOpen : undefined}
        // The Tab key leads from the last field of a section to the first one of the next.
        tabIndex={isReached ? 0 : -1}
        onKeyDown={moveFocus}
        onClick={() => {
          onExpandClick?.(!isOpen)
          if (enabled) {
            setIsOpen(!isOpen)
          }
        }}
      >
        <CutText text={title} />
        {enabled && <Arrow className="icon s14" />}
      </PlainButton>
      {enabled && isOpen && <div className={styles.content}>{children}</div>}
    </section>
  )
}

function moveFocus(event: KeyboardEvent<HTMLElement>): void {
  const step = { ArrowUp: -1, ArrowDown: 1 }[event.key]
  const title = event.currentTarget
  if (step) {
    event.preventDefault()
    const titles = [...(title.closest('section')?.parentElement?.querySelectorAll<HTMLElement>(TITLES) ?? [])]
    titles[titles.indexOf(title) + step]?.focus()
  }
}
const TITLES = ':scope > section > :first-child'
