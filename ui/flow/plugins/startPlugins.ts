import type { Plugin } from '../../../share/types/plugin'
import { getErrorMessage } from '../../../share/util/errors'
import { loadable } from '../../desktop/files'
import { hasHost } from '../../desktop/hostMessages'
import { openDialog } from '../../store/dialogs'
import { setPluginList } from '../../store/plugin'
import type { AppStore } from '../../store/rootReducer'
import { register, setup, trigger } from './activations'
import { takeHalted } from './haltedPlugin'
import { inTime } from './inTime'
import { publishPluginObjects } from './pluginObjects'
import { expectAnswer, getActive, getAll, migratePlugin } from './requests'

/** Milliseconds that a plug-in's code may take to load. */
const PATIENCE = 5000
const HALTED = 'The application came to a halt in it. Remove it in the preferences, or install a newer version.'
/** Names the updates that start with the next loading of the page. */
const UPDATED = 'updatedPlugins'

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
    startActivePlugins(store).catch(error => console.error('failed to start the plug-ins:', error)),
  ])
}

/** Ends when all plug-ins have started, on which projects and updates may depend. */
export const waitForPlugins = (): Promise<unknown> => started

/** Asks the host which plug-ins are installed. */
export async function updatePluginList({ dispatch }: AppStore): Promise<void> {
  dispatch(setPluginList({ pluginList: expectAnswer(await getAll()) }))
}

/** The page still runs the old code. Whether the new one works turns out when it has loaded anew. */
export function expectStart(name: string): void {
  globalThis.sessionStorage?.setItem(UPDATED, JSON.stringify([...readExpected(), name]))
}

const readExpected = (): string[] => JSON.parse(globalThis.sessionStorage?.getItem(UPDATED) ?? '[]')

export const describeFailedStart = (name: string, error: unknown): string =>
  `"${name}" is installed but does not start: ${getErrorMessage(error)}`

export async function startPlugin(plugin: Plugin): Promise<void> {
  register(plugin)
  await trigger(plugin.name, 'init')
}

/** Code that never loads must not keep the designer waiting, nor keep itself installed. */
function importCode(url: string): Promise<Record<string, unknown>> {
  return inTime(import(/* @vite-ignore */ loadable(url)), PATIENCE, 'Its code does not load.')
}

/** Plug-ins start one after another, so that it is known which of them has brought the page to a halt. */
async function startActivePlugins({ dispatch }: AppStore): Promise<void> {
  const halted = takeHalted()
  await migratePlugin()
  const active = expectAnswer(await getActive())
  const expected = [...readExpected(), halted]
  sessionStorage.removeItem(UPDATED)
  const failures: string[] = []
  for (const plugin of active) {
    const failure = plugin.name === halted ? HALTED : await startOrLog(plugin)
    if (failure !== undefined && expected.includes(plugin.name)) {
      failures.push(describeFailedStart(plugin.name, failure))
    }
  }
  if (failures.length > 0) {
    dispatch(openDialog('NoticeDialog', { msg: failures.join('\n'), icon: 'Warning' }))
  }
}

/** Gives the text of a failure, because a plug-in that fails does not stop the others. */
async function startOrLog(plugin: Plugin): Promise<string | undefined> {
  const title = `${plugin.name} (v${plugin.version})`
  try {
    await startPlugin(plugin)
    console.log(`${title} is activated`)
    return undefined
  } catch (error) {
    console.error(`${title} is failed to activated:`, error)
    return getErrorMessage(error)
  }
}
