import type { Plugin } from '../../../share/types/plugin'
import { execute, executeSerial, get, register as registerExtension } from './extensions'
import { noteCall } from './haltedPlugin'

/** Loads a plug-in's code; its functions are named after the points at which the editor starts it. */
type Importer = (url: string, pluginName: string) => Promise<Record<string, unknown>>

type Activation = { pluginName: string; activationPoint: string; url: string; importer: Importer; activated: boolean }

const registeredActivation: Activation[] = []
const settings: { importer?: Importer; presetEPs: boolean } = { presetEPs: false }

export function setup({ importer, presetEPs = false }: { importer: Importer; presetEPs?: boolean }): void {
  Object.assign(settings, { importer, presetEPs })
}

/** Makes an activation for each point that the plug-in's manifest names. */
export function register({ name, url, activationPoints }: Plugin): void {
  const { importer } = settings
  if (!importer) {
    throw new Error('Importer callback has not been set')
  }
  if (!Array.isArray(activationPoints)) {
    throw new Error(`Plugin ${name || 'without name'} does not have any activation points set up in its manifest.`)
  }
  for (const activationPoint of activationPoints) {
    if (!find(name, activationPoint).length) {
      registeredActivation.push({ pluginName: name, activationPoint, url, importer, activated: false })
    }
  }
}

/** Starts the plug-in at this point, once for each load of the page. */
export async function trigger(pluginName: string, activationPoint: string): Promise<true> {
  for (const activation of find(pluginName, activationPoint)) {
    await noteCall(pluginName, () => activate(activation))
  }
  return true
}

const find = (name: string, point: string): Activation[] =>
  registeredActivation.filter(({ pluginName, activationPoint }) => pluginName === name && activationPoint === point)

async function activate(activation: Activation): Promise<void> {
  if (activation.activated) {
    return
  }
  const { importer, url, pluginName, activationPoint } = activation
  const start = (await importer(url, pluginName))[activationPoint]
  if (typeof start !== 'function') {
    throw new Error(`Plugin ${pluginName} has no function "${activationPoint}"`)
  }
  start(settings.presetEPs ? get() : { register: registerExtension, execute, executeSerial })
  activation.activated = true
}
