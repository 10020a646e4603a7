import { useLayoutEffect, useRef } from 'react'
import { Tab, Tabs } from '../Tabs'

type DialogTabsProps<Name extends string> = { names: readonly Name[]; selected: Name; onSelect: (name: Name) => void }

/** The tabs between a dialog's title and the page that is open. */
export function DialogTabs<Name extends string>({ names, selected, onSelect }: DialogTabsProps<Name>) {
  const content = useRef<HTMLDivElement>(null)
  const getFrame = () => content.current?.closest<HTMLElement>('[role="dialog"]')
  const top = useRef<number>(undefined)
  // A page of another height would carry the tabs away from under the pointer.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each page has a height of its own
  useLayoutEffect(() => {
    const frame = getFrame()
    if (frame && top.current !== undefined) {
      moveTo(frame, top.current)
    }
  }, [selected])
  return (
    <div ref={content}>
      <Tabs style={{ padding: 0, marginTop: 'calc(-1 * var(--space-8))' }}>
        {names.map(name => (
          <Tab
            key={name}
            label={name}
            isSelected={name === selected}
            onClick={() => {
              top.current = getFrame()?.getBoundingClientRect().top
              onSelect(name)
            }}
          />
        ))}
      </Tabs>
    </div>
  )
}

/** Moves a dialog as near as the title bar and the lower edge allow. It stands in the middle of all below its `top`. */
function moveTo(frame: HTMLElement, top: number): void {
  const { offsetHeight: height } = frame
  const room = (innerHeight - height) / 2
  const margin = Math.min(room, 30)
  const next = Math.max(margin, Math.min(top, innerHeight - height - margin))
  frame.style.top = `${2 * (next - room)}px`
}
