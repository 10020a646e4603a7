import { type ComponentProps, useRef } from 'react'
import styles from './TaggedInput.module.css'

/** A plain input in which tags have a colour of their own. */
export function TaggedInput(props: ComponentProps<'input'> & { value: string }) {
  const colored = useRef<HTMLSpanElement>(null)
  return (
    <span className={styles.tagged}>
      <span ref={colored} aria-hidden="true" className={styles.colored}>
        {/* With a bracket around the pattern the tags stay, at the odd places. */}
        {props.value.split(/(\[\w+\])/).map((piece, index) => {
          const key = `${index}`
          return index % 2 ? <i key={key}>{piece}</i> : <span key={key}>{piece}</span>
        })}
      </span>
      <input {...props} onScroll={event => colored.current?.scrollTo({ left: event.currentTarget.scrollLeft })} />
    </span>
  )
}
