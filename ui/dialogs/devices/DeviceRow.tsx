import { ChevronDown, ChevronRight, type LucideIcon, ShieldAlert, Smartphone, Watch } from 'lucide-react'
import { useState } from 'react'
import type { ConnectedDevice } from '../../../share/types/device'
import { IconButton, PlainButton } from '../../controls/Button'
import { CutText } from '../../controls/CutText'
import type { Obstacle } from './compatibility'
import styles from './Devices.module.css'

const ICONS: Readonly<Record<string, LucideIcon>> = {
  unauthorized: ShieldAlert,
  mobile: Smartphone,
  tablet: Smartphone,
}

type DeviceRowProps = { device: ConnectedDevice; obstacle: Obstacle | undefined; onChoose: () => void }

/** A device that can't be chosen tells why. */
export function DeviceRow({ device, obstacle, onChoose }: DeviceRowProps) {
  const [isOpen, setIsOpen] = useState(true)
  const { id, name = id, type = '' } = device
  const Icon = ICONS[type] ?? Watch
  return (
    <li className={styles.device}>
      <PlainButton
        className={styles.choice}
        // The button can be reached all the same, so that the reason is heard.
        aria-disabled={!!obstacle}
        aria-description={obstacle?.errorMsg}
        onClick={obstacle ? undefined : onChoose}
      >
        <Icon className="icon s20" />
        <span className={styles.texts}>
          <CutText text={name} className={styles.name} />
          {obstacle && <span className={styles.reason}>{obstacle.state}</span>}
        </span>
      </PlainButton>
      {obstacle?.errorMsg && (
        <>
          <IconButton
            label={isOpen ? 'Hide reason' : 'Show reason'}
            aria-expanded={isOpen}
            onClick={() => setIsOpen(!isOpen)}
          >
            {isOpen ? <ChevronDown className="icon s12" /> : <ChevronRight className="icon s12" />}
          </IconButton>
          {isOpen && <p className={styles.details}>{obstacle.errorMsg}</p>}
        </>
      )}
    </li>
  )
}
