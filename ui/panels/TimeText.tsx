import { useRef, useState } from 'react'
import { TextFieldWithValue } from '../controls/fields/TextField'
import { convertFormatTimeToSecondInDay, getDateFormat, isTimeOfDay } from '../data/time/timeOfDay'
import { getStoreMoment, useLive } from '../face/moment'
import { updateSecondInDayInfo } from '../store/dataSource'
import { useAppStore } from '../store/hooks'
import styles from './TimeText.module.css'

/** The time of the face. A click lets another one be typed. */
export function TimeText() {
  const store = useAppStore()
  const text = useRef<HTMLButtonElement>(null)
  useLive(getStoreMoment(store), text, (node, { SEC_IN_DAY }) => {
    node.textContent = getDateFormat(SEC_IN_DAY)
  })
  /** The time when the typing began; that of the face may go on. */
  const [edited, setEdited] = useState<string>()
  const setTime = (typed: string) => {
    if (typed !== edited && isTimeOfDay(typed)) {
      store.dispatch(updateSecondInDayInfo({ SEC_IN_DAY: convertFormatTimeToSecondInDay(typed) }))
    }
  }
  return edited === undefined ? (
    <button
      ref={text}
      type="button"
      className={styles.time}
      onClick={({ currentTarget }) => setEdited(currentTarget.textContent)}
    />
  ) : (
    <div className={styles.typed}>
      <TextFieldWithValue
        label="Time"
        values={[edited]}
        autoFocus
        onChange={setTime}
        // Escape keeps what was typed, too.
        onCancel={setTime}
        onBlur={() => setEdited(undefined)}
      />
    </div>
  )
}
