import type { Plugin } from '../../../share/types/plugin'
import { getErrorMessage } from '../../../share/util/errors'
import { convertToPluginInfo } from '../../../share/util/plugins'
import { reloadPage } from '../../desktop/reloadPage'
import { type MessageOptions, openDialog } from '../../store/dialogs'
import type { AppStore } from '../../store/rootReducer'
import { getActivatePluginNames } from '../../store/select/plugins'
import { isEditorShown } from '../route'
import { trigger } from './activations'
import { keepPackages } from './keptPackages'
import {
  checkPluginCompatibility,
  expectAnswer,
  getManifestInfo,
  install,
  migratePlugin,
  uninstall,
  update,
} from './requests'
import { describeFailedStart, expectStart, startPlugin, updatePluginList, waitForPlugins } from './startPlugins'

/** A change that the designer has chosen. A `path` leads to a package that has passed the check. */
export type PluginChange = { name: string; status: 'INSTALL' | 'UNINSTALL'; path?: string }

/** The outcome so far of all installations, or of all removals. */
type Progress = {
  /** Texts that tell the designer what went wrong. */
  failures: string[]
  /** The page still runs code that is no longer installed. */
  isOutdated: boolean
}

/** Installs the file that the application has been handed, once its terms are accepted. */
export async function installPluginFile(store: AppStore, file: string): Promise<void> {
  const forgetPackages = keepPackages()
  try {
    expectNoProject()
    const packagePath = expectAnswer(await checkPluginCompatibility(file))
    await waitForPlugins() // the installed ones decide whether it is an update
    expectNoProject() // the designer may have opened one meanwhile, and an update loads the page anew
    showOutcome(store, 'Install Success', await installPlugins(store, [packagePath]))
  } catch (error) {
    store.dispatch(openDialog('WarningDialog', { msg: getErrorMessage(error) }))
  }
  await forgetPackages()
}

/** Removes and installs what the designer has chosen in the preferences, and tells how it went. */
export async function applyPluginChanges(store: AppStore, changes: readonly PluginChange[]): Promise<void> {
  const active = getActivatePluginNames(store.getState())
  const names = changes.flatMap(({ name, status }) => (status === 'UNINSTALL' && active.includes(name) ? name : []))
  const paths = changes.flatMap(({ path, status }) => (status === 'INSTALL' && path ? path : []))
  const removal = names.length > 0 && (await uninstallPlugins(store, names))
  const installation = paths.length > 0 && (await installPlugins(store, paths))
  if (removal && installation) {
    showOutcome(store, 'Install & Uninstall Success', {
      failures: [...removal.failures, ...installation.failures],
      isOutdated: removal.isOutdated || installation.isOutdated,
    })
  } else if (removal) {
    showOutcome(store, 'Uninstall Success', removal)
  } else if (installation) {
    showOutcome(store, 'Install Success', installation)
  }
}

/** The manifest of a checked package. Undefined when the designer has been told why it can't be read. */
export async function readPluginInfo({ dispatch }: AppStore, packagePath: string): Promise<Plugin | undefined> {
  try {
    return convertToPluginInfo(expectAnswer(await getManifestInfo(packagePath)))
  } catch (error) {
    dispatch(openDialog('WarningDialog', { msg: getErrorMessage(error) }))
    return undefined
  }
}

function expectNoProject(): void {
  if (isEditorShown()) {
    throw new Error('Close project in order to install plugin')
  }
}

async function installPlugins(store: AppStore, packagePaths: readonly string[]): Promise<Progress> {
  const active = getActivatePluginNames(store.getState())
  const progress: Progress = { failures: [], isOutdated: false }
  try {
    for (const packagePath of packagePaths) {
      const { name } = expectAnswer(await getManifestInfo(packagePath))
      if (active.includes(name)) {
        expectAnswer(await update(packagePath, name))
        expectStart(name)
        progress.isOutdated = true
        console.log(`${packagePath} is updated`)
      } else {
        const plugin = expectAnswer(await install(packagePath))
        await startPlugin(plugin).catch(error => {
          progress.failures.push(describeFailedStart(name, error))
        })
        await migratePlugin()
      }
      await updatePluginList(store)
    }
  } catch (error) {
    progress.failures.push(getErrorMessage(error))
  }
  return progress
}

async function uninstallPlugins(store: AppStore, names: readonly string[]): Promise<Progress> {
  const progress: Progress = { failures: [], isOutdated: false }
  try {
    for (const name of names) {
      await trigger(name, 'deinit').catch(error => console.error(`the plug-in "${name}" failed at its end:`, error))
      expectAnswer(await uninstall(name))
      progress.isOutdated = true
    }
    await updatePluginList(store)
  } catch (error) {
    progress.failures.push(getErrorMessage(error))
  }
  return progress
}

function showOutcome({ dispatch }: AppStore, success: string, { failures, isOutdated }: Progress): void {
  const message: MessageOptions = failures.length
    ? { msg: failures.join('\n'), icon: 'Warning' }
    : { msg: success, icon: 'Complete' }
  dispatch(openDialog('NoticeDialog', { ...message, handleClose: isOutdated ? reloadLauncher : undefined }))
}

/** A project that was opened meanwhile would lose what is not saved. It goes on with the old code. */
function reloadLauncher(): void {
  if (!isEditorShown()) {
    reloadPage()
  }
}
