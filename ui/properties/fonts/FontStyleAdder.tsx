import { Plus } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { IconButton } from '../../controls/Button'

type FontStyleAdderProps = {
  drawList: (state: { defaultOpen: true; opener: HTMLElement | null; onClosed: () => void }) => ReactNode
}

/** A button that opens the list of fonts, and closes it. */
export function FontStyleAdder({ drawList }: FontStyleAdderProps) {
  const [button, setButton] = useState<HTMLElement | null>(null)
  const [isOpen, setIsOpen] = useState(false)
  return (
    <>
      <span ref={setButton}>
        <IconButton label="Add font style" size="small" onClick={() => setIsOpen(!isOpen)}>
          <Plus className="icon" />
        </IconButton>
      </span>
      {isOpen && drawList({ defaultOpen: true, opener: button, onClosed: () => setIsOpen(false) })}
    </>
  )
}
