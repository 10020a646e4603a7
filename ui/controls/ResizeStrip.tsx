import styles from './ResizeStrip.module.css'

type ResizeStripProps = { onDrag: (x: number) => void; onDoubleClick?: () => void }

/** The right edge of a panel. While it is dragged, it tells where in the window the pointer is. */
export const ResizeStrip = ({ onDrag, onDoubleClick }: ResizeStripProps) => (
  // biome-ignore lint/a11y/noStaticElementInteractions: it is there for the pointer alone
  <div
    className={styles.strip}
    onDoubleClick={onDoubleClick}
    onPointerDown={event => {
      event.preventDefault()
      event.currentTarget.setPointerCapture(event.pointerId)
    }}
    onPointerMove={event => {
      if (event.currentTarget.hasPointerCapture(event.pointerId)) {
        onDrag(event.clientX)
      }
    }}
  />
)
