/*
 * Lists the plug-ins of the draft and lets them be added or marked for removal, without installing
 * or deleting one itself. A chosen package goes through the compatibility check, then its name and
 * version are read, and `addPackage` puts it into the draft along with its path. Removal waits for
 * a confirmation. The changes take effect through `applyPreferences`; until then the link to the
 * terms follows the active plug-ins of the store, not the listed ones.
 */
import { Trash2 } from 'lucide-react'
import { IPC_MESSAGE_OPEN_PLUGIN_DIALOG } from '../../../share/constant/ipcMessages'
import { WebAddresses } from '../../../share/constant/webAddresses'
import { getErrorMessage } from '../../../share/util/errors'
import { ButtonTextSmall, IconButton, LinkButton } from '../../controls/Button'
import { CutText } from '../../controls/CutText'
import { Tooltip } from '../../controls/Tooltip'
import { ipcSendSync } from '../../desktop/hostMessages'
import { openWebPage } from '../../desktop/webPages'
import { readPluginInfo } from '../../flow/plugins/managePlugins'
import { checkPluginCompatibility, expectAnswer } from '../../flow/plugins/requests'
import { isEditorShown } from '../../flow/route'
import { openDialog } from '../../store/dialogs'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getActivatePluginList } from '../../store/select/plugins'
import styles from './Preferences.module.css'
import { addPackage, type PreferencePageProps } from './preferenceDraft'

/**
 * Tooltip of the disabled button, which sits in a span because a disabled button fires no pointer
 * events that a tooltip could react to.
 */
const GUIDE_TO_DELETE = 'Close project in order to uninstall plugin'

/** Plug-ins change only while no project is open, since it may need them. */
export function PluginsPage({ draft: { plugins }, onChange, readDraft }: PreferencePageProps) {
  const store = useAppStore()
  const canChange = !isEditorShown()
  const active = useAppSelector(getActivatePluginList)
  // Entries marked 'UNINSTALL' stay in the draft so that `applyPluginChanges` learns of them, and
  // are merely hidden here. With Tides marked and Moon not, the list shows Moon; with both marked
  // it shows "No plugins".
  const kept = plugins.filter(({ status }) => status !== 'UNINSTALL')

  const install = async () => {
    const file = ipcSendSync(IPC_MESSAGE_OPEN_PLUGIN_DIALOG)
    if (!file) {
      return
    }
    try {
      // From here on the path that the check answers with is used, not the chosen `file`: it is
      // read for the info and stored in the draft entry.
      const path = expectAnswer(await checkPluginCompatibility(file))
      const info = await readPluginInfo(store, path)
      if (info) {
        // The draft is read after both awaits, since it may have been edited meanwhile. A package
        // with the name of a listed plug-in replaces that entry, even one marked for removal.
        onChange({ plugins: addPackage(readDraft().plugins, { name: info.name, version: info.version, path }) })
      }
    } catch (error) {
      // Whatever the check or the reading throws ends as a warning, and the draft stays as it was
      // because it is changed last.
      store.dispatch(openDialog('WarningDialog', { msg: getErrorMessage(error) }))
    }
  }
  const remove = (name: string) => {
    const handleClose = (isConfirmed: boolean) =>
      isConfirmed &&
      onChange({
        plugins: readDraft().plugins.map(entry => (entry.name === name ? { ...entry, status: 'UNINSTALL' } : entry)),
      })
    const msg = 'Uninstall this plugin?'
    store.dispatch(openDialog('WarningDialog', { msg, size: 'medium', cancelable: true, handleClose }))
  }
  const showTerms = () => {
    const pluginUrl = active.map(({ url }) => url).filter(Boolean)
    store.dispatch(openDialog('PluginEULADialog', { pluginUrl, bottomOption: 'OK' }))
  }
  return (
    <>
      <p>More plugins to create watch face more easily.</p>
      <div className={styles.buttons}>
        {WebAddresses.pluginDownload && (
          <ButtonTextSmall onClick={() => openWebPage(WebAddresses.pluginDownload)}>Get Plugins</ButtonTextSmall>
        )}
        {canChange && <ButtonTextSmall onClick={install}>Install Plugin</ButtonTextSmall>}
      </div>
      <h3 className={styles.title}>Installed plugins</h3>
      <ul className={styles.plugins}>
        {kept.length === 0 && <li className={styles.none}>No plugins</li>}
        {kept.map(({ name, version }) => (
          <li key={name} className={styles.plugin}>
            <CutText text={name} className={styles.path} />
            <span className={styles.version}>v{version}</span>
            {canChange ? (
              <IconButton label="Delete" aria-description={name} onClick={() => remove(name)}>
                <Trash2 className="icon s14" />
              </IconButton>
            ) : (
              <Tooltip title={GUIDE_TO_DELETE}>
                <span>
                  <IconButton label="Delete" disabled>
                    <Trash2 className="icon s14" />
                  </IconButton>
                </span>
              </Tooltip>
            )}
          </li>
        ))}
      </ul>
      {active.length > 0 && <LinkButton onClick={showTerms}>Terms of services</LinkButton>}
    </>
  )
}
