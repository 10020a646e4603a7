/*
 * Draws a strip of tabs whose selection belongs to the owner: a tab reports its click and shows
 * the state it is given. Only the selected tab can be reached by the Tab key, so the strip's key
 * handler moves the focus to a neighbour and clicks it.
 */
import type { CSSProperties, KeyboardEvent, ReactNode } from 'react'
import { PlainButton } from './Button'
import { classes } from './classes'
import styles from './Tabs.module.css'

/** A strip of tabs. The arrow keys go from one to the next and open it. */
export function Tabs({ style, children }: { style?: CSSProperties; children: ReactNode }) {
  return (
    <div role="tablist" className={styles.tabs} style={style} onKeyDown={openNeighbour}>
      {children}
    </div>
  )
}

type TabProps = {
  label: string
  isSelected: boolean
  style?: CSSProperties
  onClick: () => void
}

export function Tab({ label, isSelected, style, onClick }: TabProps) {
  return (
    <PlainButton
      role="tab"
      className={classes(styles.tab, isSelected && styles.selected)}
      aria-selected={isSelected}
      tabIndex={isSelected ? 0 : -1}
      style={style}
      onClick={onClick}
    >
      {label}
    </PlainButton>
  )
}

function openNeighbour(event: KeyboardEvent<HTMLElement>): void {
  const step = { ArrowLeft: -1, ArrowRight: 1 }[event.key]
  if (!step) {
    return
  }
  const tabs = [...event.currentTarget.querySelectorAll<HTMLElement>('[role="tab"]')]
  // Past either end nothing is found: with three tabs, ArrowRight on the last looks up 3.
  const next = tabs[tabs.indexOf(event.target as HTMLElement) + step]
  next?.focus()
  next?.click()
  event.preventDefault()
}
