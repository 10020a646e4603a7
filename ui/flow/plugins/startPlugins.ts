import type { Plugin } from '../../../share/types/plugin'
import { loadable } from '../../desktop/files'
import { hasHost } from '../../desktop/hostMessages'
import { setPluginList } from '../../store/plugin'
import type { AppStore } from '../../store/rootReducer'
import { register, setup, trigger } from './activations'
import { publishPluginObjects } from './pluginObjects'
import { expectAnswer, getActive, getAll, migratePlugin } from './requests'

/** Milliseconds that a plug-in's code may take to load. */
const PATIENCE = 5000

let started: Promise<unknown> = Promise.resolve()

/** Lets the active plug-ins take their part, while the designer can already work. */
export function startPlugins(store: AppStore): void {
  if (!hasHost()) {
    return
  }
  console.log('initializing PluggableManager')
  publishPluginObjects(store)
  setup({ importer: importCode })
  started = Promise.all([
    updatePluginList(store).catch(error => console.error('failed to list the plug-ins:', error)),
    startActivePlugins().catch(error => console.error('failed to start the plug-ins:', error)),
  ])
}

/** For what would be refused without the plug-in that it needs. */
export const waitForPlugins = (): Promise<unknown> => started

/** Asks the host which plug-ins are installed. */
export async function updatePluginList({ dispatch }: AppStore): Promise<void> {
  dispatch(setPluginList({ pluginList: expectAnswer(await getAll()) }))
}

export async function startPlugin(plugin: Plugin): Promise<void> {
  register(plugin)
  await trigger(plugin.name, 'init')
}

/** Code that never loads must not keep the designer waiting, nor keep itself installed. */
function importCode(url: string): Promise<Record<string, unknown>> {
  const limit = new Promise<never>((_resolve, reject) => {
    setTimeout(() => reject(new Error('Its code does not load.')), PATIENCE)
  })
  return Promise.race([import(/* @vite-ignore */ loadable(url)), limit])
}

async function startActivePlugins(): Promise<void> {
  await migratePlugin()
  await Promise.all(expectAnswer(await getActive()).map(startOrLog))
}

/** One that fails does not stop the others. */
async function startOrLog(plugin: Plugin): Promise<void> {
  const title = `${plugin.name} (v${plugin.version})`
  try {
    await startPlugin(plugin)
    console.log(`${title} is activated`)
  } catch (error) {
    console.error(`${title} is failed to activated:`, error)
  }
}
