import { initLogging } from '../../share/util/initLogging'
import { isHosted } from './channel'
import { ipcInvoke } from './hostMessages'

/** Everything that the page writes to its console goes to a log file of the host. Called before anything else. */
export function startPageLog(): void {
  // Pages of the development server keep their console, which leads to the place that wrote a line.
  const hasFile = isHosted && !import.meta.env.DEV
  if (hasFile) {
    // Without a host, each failure to write a line would be the next one to be written.
    initLogging({ label: 'renderer' }, line => void ipcInvoke('util:log', line).catch(() => {}))
    addEventListener('error', event => console.error(event.error ?? event.message))
    addEventListener('unhandledrejection', event => console.error(event.reason))
  }
  console.error('[RENDERER] dump is', hasFile)
}
