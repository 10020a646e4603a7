import styles from './ResizeStrip.module.css'

/** The right edge of a panel. While it is dragged, it tells where in the window the pointer is. */
export const ResizeStrip = ({ onDrag }: { onDrag: (x: number) => void }) => (
  <div
    className={styles.strip}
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
