import { IPC_MESSAGE_INSTALL_PLUGIN_DIALOG_RESPONSE } from '../../share/constant/ipcMessages'
import { type Either, left, right } from '../../share/util/either'
import { answerRequests } from '../desktop/listenerUtil'
import type { MainWindow } from '../desktop/mainWindow'
import { findInside } from '../desktop/readableFiles'
import type { AppServer } from '../desktop/server'
import { setSamplePluginFolders } from '../project/sampleProjects'
import { describeFailure } from '../utils/fileSystem'
import { createTurns } from '../utils/turns'
import { answerTerms, askForTerms } from './askForTerms'
import { checkContainer } from './checkContainer'
import {
  getActivePlugins,
  getInstalledPlugins,
  getPlugin,
  markForRemoval,
  putPlugins,
  rebuildPlugins,
} from './installedPlugins'
import { installPlugin } from './installPlugin'
import { migratePlugins } from './migratePlugins'
import { getTermsOfService, readManifest } from './pluginPackage'
import { getPluginsPath, setUpPluginsPath } from './pluginPaths'
import { clearWorkFolders } from './workFolder'

/** Whatever changes plug-ins or their files waits until the last such change is done. */
const inTurn = createTurns()

/** Finds out which plug-ins are installed, answers the page's questions about them and serves it their files. */
export async function initializePluginManager(server: AppServer, window: MainWindow): Promise<void> {
  addRequests(server, window)
  server.route('/plugin/', findPluginFile)
  setSamplePluginFolders(() => getActivePlugins().map(({ name }) => getPluginsPath(name)))
  await applyPlugins()
  await attempt(() => console.log('pluginPath:', getPluginsPath()))
  await attempt(clearWorkFolders) // what a run left that was cut off
}

/** Reads the list of plug-ins anew. The application starts without it as well. */
export async function applyPlugins(): Promise<void> {
  await inTurn(async () => {
    await setUpPluginsPath()
    await rebuildPlugins()
  }).catch(error => console.error(error))
}

function addRequests(server: AppServer, window: MainWindow): void {
  answerRequests<'plugin'>(server, {
    async: {
      'pluggable:install': (packagePath, options, isActive) =>
        change(() => installPlugin({ packagePath, options, isActive })),
      'pluggable:uninstall': name =>
        change(async () => {
          await putPlugins(markForRemoval(getPlugin(name)))
          return true as const
        }),
      'pluggable:update': (packagePath, replaced) => change(() => installPlugin({ packagePath, replaced })),
      'pluggable:getAllPlugins': () => attempt(getInstalledPlugins),
      'pluggable:getActivePlugins': () => attempt(getActivePlugins),
      'pluggable:togglePluginActive': (name, _active) =>
        change(async () => {
          await putPlugins({ ...getPlugin(name), _active })
          return getPlugin(name)
        }),
      'pluggable:getTermsOfService': address => attempt(() => getTermsOfService(address)),
      'pluggable:checkPluginCompatibility': container =>
        attempt(() => checkContainer(container, packagePath => askForTerms(window, packagePath))),
      'pluggable:getManifestInfo': packagePath => attempt(() => readManifest(packagePath)),
      'pluggable:deleteJunkFiles': async () => void (await change(clearWorkFolders)),
      'pluggable:migratePlugin': async () => void (await attempt(() => migratePlugins(getActivePlugins()))),
      [IPC_MESSAGE_INSTALL_PLUGIN_DIALOG_RESPONSE]: isAccepted => {
        console.log('IPC_MESSAGE_INSTALL_PLUGIN_DIALOG_RESPONSE:', isAccepted)
        answerTerms(isAccepted)
      },
    },
  })
}

const change = <Value>(work: () => Promise<Value>) => attempt(() => inTurn(work))

/** The page shows the designer the message of a failure as it comes. */
async function attempt<Value>(work: () => Value | Promise<Value>): Promise<Either<Value>> {
  try {
    getPluginsPath() // nothing is possible without it
    return right(await work())
  } catch (error) {
    console.error(error)
    return left(describeFailure(error))
  }
}

/** A plug-in's page reaches the files of installed plug-ins and nothing else in their folder. */
async function findPluginFile(address: string): Promise<string | undefined> {
  const [name = '', ...steps] = address.split('/')
  const isInstalled = getInstalledPlugins().some(plugin => plugin.name === name)
  return isInstalled ? findInside(getPluginsPath(name), steps.join('/')) : undefined
}
