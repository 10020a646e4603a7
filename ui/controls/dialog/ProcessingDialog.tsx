import { LoaderCircle } from 'lucide-react'
import { useEffect, useState } from 'react'
import { getDateFormat } from '../../data/time/timeOfDay'
import { Popup } from './Popup'
import styles from './ProcessingDialog.module.css'

type ProcessingDialogProps = {
  titleText: string
  contentsText: string
  cancelable?: boolean
  /** The second of the day that is shown; without it the dialog counts the seconds for which it is open. */
  customTick?: number
  /** Another window, at whose lower edge the dialog leaves the face in sight. */
  container?: HTMLElement
  /** Called on Cancel and Escape. There is nothing to confirm, so a hasty Enter does not end the work. */
  onClose: () => void
}

/** The dialog for work that takes a while. */
export function ProcessingDialog({ titleText, contentsText, customTick, ...popup }: ProcessingDialogProps) {
  return (
    <Popup
      {...popup}
      {...(popup.container && AT_LOWER_EDGE)}
      title={titleText}
      hideOKButton
      okDisabled
      content={
        <p className={styles.work}>
          <LoaderCircle className="icon s20 busy" aria-label="Processing" />
          <span className="numbers">
            {contentsText} ({customTick === undefined ? <Elapsed /> : getDateFormat(customTick)})
          </span>
        </p>
      }
    />
  )
}

const AT_LOWER_EDGE = {
  draggable: true,
  size: 'custom',
  paperStyle: { top: 'auto', bottom: 'var(--space-8)' },
} as const

function Elapsed() {
  const [seconds, setSeconds] = useState(0)
  useEffect(() => {
    const timer = setInterval(() => setSeconds(count => count + 1), 1000)
    return () => clearInterval(timer)
  }, [])
  return getDateFormat(seconds)
}
