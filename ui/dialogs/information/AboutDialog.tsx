import { version } from '../../../package.json'
import { COPYRIGHT } from '../../../share/constant/copyright'
import { WebAddresses } from '../../../share/constant/webAddresses'
import { ButtonMediumPrimary, LinkButton } from '../../controls/Button'
import { ButtonBar } from '../../controls/dialog/BottomButton'
import { Popup } from '../../controls/dialog/Popup'
import { openWebPage } from '../../desktop/webPages'
import type { DialogProps } from '../../store/dialogs'
import { useAppSelector } from '../../store/hooks'
import { getSoftwareVersionUpdateVisibility } from '../../store/select/panels'
import styles from './Information.module.css'

export function AboutDialog({ onClose }: DialogProps<'AboutDialog'>) {
  const isOutdated = useAppSelector(getSoftwareVersionUpdateVisibility)
  return (
    <Popup
      label="About"
      size="medium"
      onClose={onClose}
      content={
        <div className={styles.about}>
          <img src="/icon.svg" alt="" />
          {isOutdated && <p>Version: {version}</p>}
          <p>{COPYRIGHT}</p>
        </div>
      }
      bottom={
        <ButtonBar>
          <span className={styles.notice}>
            {isOutdated ? (
              <>
                Latest update available. Please visit Velquor <br />
                Developer website and download.{' '}
                {WebAddresses.download && <LinkButton onClick={handleUpdate}>Download on the website</LinkButton>}
              </>
            ) : (
              `Version: ${version}`
            )}
          </span>
          <ButtonMediumPrimary onClick={onClose}>OK</ButtonMediumPrimary>
        </ButtonBar>
      }
    />
  )
}

const handleUpdate = () => openWebPage(WebAddresses.download)
