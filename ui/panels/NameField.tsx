import { useEffect, useRef } from 'react'
import { Shortcut } from '../controls/Shortcut'
import { beginEditing } from '../store/finishEditing'
import { basicTextInputShortcutInfos } from '../store/shortcutRecords'
import styles from './NameField.module.css'

/** Stands in a row in place of the name while that is edited. It ends once: with what was typed, or with nothing. */
export function NameField({ name, onEnd }: { name: string; onEnd: (typed?: string) => void }) {
  const input = useRef<HTMLInputElement>(null)
  const typed = useRef(name)
  const isOver = useRef(false)
  const end = (result?: string) => {
    if (!isOver.current) {
      isOver.current = true
      onEnd(result)
    }
  }
  const latestEnd = useRef(end)
  latestEnd.current = end
  useEffect(() => {
    const finish = () => latestEnd.current(typed.current)
    input.current?.select()
    const stop = beginEditing({ node: input.current, finish })
    // The row can be scrolled out of sight.
    return () => {
      stop()
      finish()
    }
  }, [])
  return (
    <>
      <input
        ref={input}
        aria-label="Name"
        className={styles.field}
        defaultValue={name}
        // biome-ignore lint/a11y/noAutofocus: the designer has just asked for it
        autoFocus
        onChange={event => {
          typed.current = event.currentTarget.value
        }}
        onBlur={() => end(typed.current)}
        onKeyDown={event => {
          if (event.key === 'Enter' || event.key === 'Escape') {
            event.preventDefault()
            end(event.key === 'Enter' ? typed.current : undefined)
          }
        }}
      />
      <Shortcut shortcuts={basicTextInputShortcutInfos} callback={() => {}} />
    </>
  )
}
