import { LoaderCircle } from 'lucide-react'
import { useEffect, useState } from 'react'
import { getDateFormat } from '../../data/time/timeOfDay'
import { Popup } from './Popup'
import styles from './ProcessingDialog.module.css'

type ProcessingDialogProps = {
  titleText: string
  contentsText: string
  cancelable?: boolean
  /** The second of the day that is shown; else it counts the seconds for which the dialog is open. */
  customTick?: number
  /** Another window, at whose lower edge it leaves the face in sight. */
  container?: HTMLElement
  /** On Cancel and Escape. There is nothing to confirm, so a hasty Enter does not end the work. */
  onClose: () => void
}

/** For work that takes a while. */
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
