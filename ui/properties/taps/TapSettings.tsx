/*
 * Builds the tap settings from the actions of the selected elements. The check row switches the
 * action on; once it is on, the rows for interaction and action type appear, and Details adds what
 * the type needs, AppSettings for openApp or TapMedia for the two media types. The rows do not
 * talk to each other: a choice goes into the store, and Details picks it up through its selector.
 */
import { getCommonValue } from '../../../share/util/lists'
import { Interactions } from '../../model/elements/tapActions'
import { useAppSelector } from '../../store/hooks'
import { getActionOptions, getActionTypeValues } from '../../store/select/tapActions'
import { actionTypeEdit, interactionEdit, tapAppliedEdit } from '../edits/taps'
import { CheckRow } from '../rows/CheckRow'
import { SelectRow } from '../rows/SelectRow'
import { AppSettings } from './AppSettings'
import { TapMedia } from './TapMedia'
import styles from './taps.module.css'
import { WarnedSelect } from './WarnedSelect'

/** The action of the selected elements when the wearer taps them. */
export function TapSettings() {
  // One element without an action hides the rows for the whole selection. An empty list of values
  // counts as applied, as every is true for it.
  const isApplied = useAppSelector(state => tapAppliedEdit.getValues(state).every(Boolean))
  return (
    <>
      <CheckRow edit={tapAppliedEdit} title="Apply Action" />
      {isApplied && (
        <>
          <div className={styles.kind}>
            <SelectRow edit={interactionEdit} title="Interaction" options={Interactions} />
            <ActionType />
          </div>
          <Details />
        </>
      )}
    </>
  )
}

/** Not every watch opens apps, and the designer is told so once. */
const ActionType = () => (
  <WarnedSelect
    edit={actionTypeEdit}
    title="Action"
    options={useAppSelector(getActionOptions)}
    warned="openApp"
    message={UNSUPPORTED_MSG}
    silencer="action_open_app_not_support"
  />
)

const UNSUPPORTED_MSG =
  'Certain devices may not support ‘Open App’ action. Please make sure to test the feature on  an actual device.'

/** Nothing where the elements do different things. */
function Details() {
  // A shared type is enough here, even for several elements; it is TapMedia that turns a multiple
  // selection away with a hint.
  const type = useAppSelector(state => getCommonValue(getActionTypeValues(state)))
  if (type === 'openApp') {
    return <AppSettings />
  }
  return type === 'changeImage' || type === 'changeMultimedia' ? <TapMedia /> : null
}
