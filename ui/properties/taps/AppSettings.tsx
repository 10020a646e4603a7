import { useState } from 'react'
import { SelectListWithValue } from '../../controls/list/SelectList'
import { LocalizationTextField } from '../../controls/textIds/LocalizationTextField'
import { SystemApps } from '../../model/elements/actions'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getDoNotShowAgain } from '../../store/select/preferences'
import { getStringResourceValueByKey } from '../../store/select/texts'
import { appDescriptionEdit, appEdit, CUSTOM_APP, customAppIdEdit } from '../edits/taps'
import { Notice } from '../Notice'
import { TextRow } from '../rows/TextRow'
import { useEdit } from '../rows/useEdit'
import styles from './taps.module.css'

/** Which app a tap opens. */
export const AppSettings = () => (
  <>
    <App />
    <TextRow edit={customAppIdEdit} title="App ID" />
    <Description />
  </>
)

const OPTIONS = [...SystemApps, { label: 'Custom', value: CUSTOM_APP }]
const SILENCER = 'action_openApp'

function App() {
  const { getState } = useAppStore()
  const { values, onChange } = useEdit(appEdit)
  const [isWarned, setIsWarned] = useState(false)
  return (
    <>
      <SelectListWithValue
        title="Open App"
        options={OPTIONS}
        values={values}
        onChange={app => {
          const isNew = app === CUSTOM_APP && values.some(value => value !== app)
          onChange(app)
          setIsWarned(isNew && !getDoNotShowAgain(SILENCER)(getState()))
        }}
      />
      {isWarned && <Notice silencer={SILENCER} message={WARNING_MSG} onClose={() => setIsWarned(false)} />}
    </>
  )
}

const WARNING_MSG = [
  'You can add more applications by entering app id manually.',
  'If the application is not installed on a watch,',
  'executing this action will link user to install the app manually.',
].join('\n')

/** A screen reader says this text, in the wearer's language. */
function Description() {
  const { values, disabled, onChange } = useEdit(appDescriptionEdit)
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
