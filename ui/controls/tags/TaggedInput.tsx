import { type ComponentProps, useRef } from 'react'
import { isActiveDataSource } from '../../data/expression/sourceNames'
import styles from './TaggedInput.module.css'

/** A plain input in which tags have a colour of their own. A tag that no watch knows stays plain, so the slip shows. */
export function TaggedInput(props: ComponentProps<'input'> & { value: string }) {
  const colored = useRef<HTMLSpanElement>(null)
  return (
    <span className={styles.tagged}>
      <span ref={colored} dir="auto" aria-hidden="true" className={styles.colored}>
        {/* With a bracket around the pattern the tags stay, at the odd places. */}
        {props.value.split(/(\[\w+\])/).map((piece, index) => {
          const key = `${index}`
          const isTag = index % 2 === 1 && isActiveDataSource(piece.slice(1, -1))
          return isTag ? <i key={key}>{piece}</i> : <span key={key}>{piece}</span>
        })}
      </span>
      <input {...props} onScroll={event => colored.current?.scrollTo({ left: event.currentTarget.scrollLeft })} />
    </span>
  )
}
