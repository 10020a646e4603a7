/*
 * Draws the general preferences and turns edits into patches of the dialog's working copy. The
 * shown values come from the draft, while `change` merges a patch into a freshly read one and
 * hands it to `onChange`. A new workspace passes two host checks and, if there is a namesake, a
 * confirmation before it reaches the draft. Resetting the disabled warnings goes straight to the
 * store instead, so cancelling Preferences afterwards does not take it back.
 */
import {
  IPC_MESSAGE_CHECK_VALID_WORKSPACE,
  IPC_MESSAGE_OPEN_WORKSPACE_DIALOG,
} from '../../../share/constant/ipcMessages'
import {
  changeWorkspaceNotWritablePathErrMsg,
  changeWorkspaceSameProjectExistedErrMsg,
} from '../../../share/util/projectNames'
import { ButtonTextSmall } from '../../controls/Button'
import { CheckBox } from '../../controls/CheckBox'
import { Form, FormLine, FormList, FormTitle } from '../../controls/dialog/Form'
import { Tooltip } from '../../controls/Tooltip'
import { ipcSendSync } from '../../desktop/hostMessages'
import { openDialog } from '../../store/dialogs'
import { useAppStore } from '../../store/hooks'
import { clearDoNotShowAgain, type GeneralPreference } from '../../store/preferences'
import styles from './Preferences.module.css'
import { hasNamesake, type PreferencePageProps } from './preferenceDraft'

/**
 * Unlike the two lists below, this one is not `as const`, so its values are typed as plain strings
 * and the form maps them back to 'recent' or 'starred'.
 */
const LAUNCH_PAGES = [
  { label: 'Recent project', value: 'recent' },
  { label: 'Starred project', value: 'starred' },
]
const NAMINGS = [
  { label: 'File', value: 'File' },
  { label: 'Number', value: 'Number' },
] as const
const THEMES = [
  { label: 'System', value: 'system' },
  { label: 'Light mode', value: 'light' },
  { label: 'Dark mode', value: 'dark' },
] as const

export function GeneralPage({ draft: { general }, onChange, readDraft }: PreferencePageProps) {
  const { dispatch, getState } = useAppStore()
  // The patch is laid over `readDraft().general`, not over the rendered `general`, because a
  // confirmation can call this long after the render. Spreading the captured object would then
  // bring back older values of the other fields.
  const change = (part: Partial<GeneralPreference>) => onChange({ general: { ...readDraft().general, ...part } })

  const selectWorkspace = () => {
    const workspacePath = ipcSendSync(IPC_MESSAGE_OPEN_WORKSPACE_DIALOG, general.workspacePath)?.fullPath
    if (!workspacePath) {
      return
    }
    // A host that gives no answer counts as a refusal here, since undefined is falsy.
    if (!ipcSendSync(IPC_MESSAGE_CHECK_VALID_WORKSPACE, workspacePath)) {
      dispatch(openDialog('WarningDialog', { msg: changeWorkspaceNotWritablePathErrMsg }))
    } else if (hasNamesake(getState(), workspacePath)) {
      // Agreeing changes the workspace but does not move an open project onto its namesake:
      // `changeWorkspace` asks the host again and then leaves the save location alone. Declining
      // keeps the draft as it is.
      const handleClose = (isConfirmed: boolean) => isConfirmed && change({ workspacePath })
      dispatch(
        openDialog('WarningDialog', { msg: changeWorkspaceSameProjectExistedErrMsg, cancelable: true, handleClose }),
      )
    } else {
      change({ workspacePath })
    }
  }
  const resetWarnings = () => {
    const msg = 'All Warning and Notice Dialogs that can be disabled by checking “Don’t show again” are now enabled.'
    const handleClose = (isConfirmed: boolean) => isConfirmed && dispatch(clearDoNotShowAgain())
    dispatch(openDialog('WarningDialog', { msg, cancelable: true, handleClose }))
  }
  return (
    <Form>
      <FormTitle>General</FormTitle>
      <FormList
        label="On launch"
        options={LAUNCH_PAGES}
        values={[general.projectOnLaunch.toLowerCase()]}
        onChange={page => change({ projectOnLaunch: page === 'recent' ? 'recent' : 'starred' })}
      />
      <FormLine label="Workspace location">
        <Tooltip title={general.workspacePath}>
          <span className={styles.path}>{general.workspacePath}</span>
        </Tooltip>
        <ButtonTextSmall onClick={selectWorkspace}>Select</ButtonTextSmall>
      </FormLine>
      <FormTitle>Options</FormTitle>
      <FormLine label="Reset dialogs">
        <ButtonTextSmall onClick={resetWarnings}>Reset All warning Dialogs</ButtonTextSmall>
      </FormLine>
      <FormLine>
        <CheckBox
          title="Show Tool Tips"
          values={[general.toolTipVisibility]}
          onChange={toolTipVisibility => change({ toolTipVisibility })}
        />
      </FormLine>
      <FormTitle>Layer</FormTitle>
      <FormList
        label="Naming"
        options={NAMINGS}
        values={[general.layerNaming]}
        onChange={layerNaming => change({ layerNaming })}
      />
      <FormList
        label="Appearance"
        options={THEMES}
        values={[general.userThemeMode]}
        onChange={userThemeMode => change({ userThemeMode })}
      />
    </Form>
  )
}
