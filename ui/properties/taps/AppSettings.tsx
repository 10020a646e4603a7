/*
 * Edits the app that a tap opens. The list offers the system apps and Custom, the text row holds
 * the app id, and Description edits a localised text. Each control is bound to an edit of its own,
 * so no state is kept here, and choosing Custom can bring up the warning through WarnedSelect.
 */
import { LocalizationTextField } from '../../controls/textIds/LocalizationTextField'
import { SystemApps } from '../../model/elements/tapActions'
import { useAppSelector } from '../../store/hooks'
import { getStringResourceValueByKey } from '../../store/select/texts'
import { appDescriptionEdit, appEdit, CUSTOM_APP, customAppIdEdit } from '../edits/taps'
import { TextRow } from '../rows/TextRow'
import { useEdit } from '../rows/useEdit'
import styles from './taps.module.css'
import { WarnedSelect } from './WarnedSelect'

export const AppSettings = () => (
  <>
    <WarnedSelect
      edit={appEdit}
      title="Open App"
      options={OPTIONS}
      warned={CUSTOM_APP}
      message={WARNING_MSG}
      silencer="action_openApp"
    />
    <TextRow edit={customAppIdEdit} title="App ID" />
    <Description />
  </>
)

/**
 * AppSettings reads these constants only when it renders, after the module has been evaluated, so
 * they may be declared below it.
 */
const OPTIONS = [...SystemApps, { label: 'Custom', value: CUSTOM_APP }]
const WARNING_MSG = [
  'You can add more applications by entering app id manually.',
  'If the application is not installed on a watch,',
  'executing this action will link user to install the app manually.',
].join('\n')

/** A screen reader says this text, in the wearer's language. */
function Description() {
  const { values, disabled, onChange } = useEdit(appDescriptionEdit)
  // Only the first value is shown, even if there are several. With none, the id is an empty
  // string.
  const [textId = ''] = values
  const text = useAppSelector(state => getStringResourceValueByKey(state, textId))
  return (
    <div>
      <div className={styles.description}>
        <span>Description Text</span>
        <span>{text}</span>
      </div>
      <LocalizationTextField
        textId={textId}
        disabled={disabled}
        deletable
        resetValue=""
        side="left"
        onChange={onChange}
      />
    </div>
  )
}
