import { WebAddresses } from '../../../share/constant/webAddresses'
import { LinkButton } from '../../controls/Button'
import { ContentsWithInfoIcon } from '../../controls/dialog/Contents'
import { Popup } from '../../controls/dialog/Popup'
import { NEWS } from '../../data/newFeatures'
import { openWebPage } from '../../desktop/webPages'
import { setShowReleaseNote } from '../../store/editor/editor'
import { useAppDispatch } from '../../store/hooks'
import styles from './Information.module.css'

/** The news show once for each new version. */
export function ReleaseNoteDialog() {
  const dispatch = useAppDispatch()
  return (
    <Popup
      title="New in Olzara"
      size="max"
      content={<ReleaseNote />}
      onClose={() => dispatch(setShowReleaseNote(false))}
    />
  )
}

const ReleaseNote = () => (
  <>
    <dl className={styles.features}>
      {NEWS.map(({ title, content }) => (
        <div key={title}>
          <dt>
            <span>• </span>
            {title}
          </dt>
          <dd>{content}</dd>
        </div>
      ))}
    </dl>
    <ContentsWithInfoIcon message="Check min SDK or Wear OS version to use new features" />
    {WebAddresses.releaseNotes && (
      <LinkButton onClick={() => openWebPage(WebAddresses.releaseNotes)}>Release Note</LinkButton>
    )}
  </>
)
