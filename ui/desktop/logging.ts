import { createLogFunctions } from '../../share/util/logLines'
import { invoke, isHosted } from './channel'

/** Everything that the page writes to the console goes to a log file of the host. Called before anything else. */
export function initLogging(): void {
  // The development server's pages keep the console, which leads to the place that wrote a line.
  const hasFile = isHosted && !import.meta.env.DEV
  if (hasFile) {
    console.error('Logging of renderer')
    Object.assign(Error, { stackTraceLimit: Number.POSITIVE_INFINITY })
    const original = { ...console }
    const functions = createLogFunctions({
      label: 'renderer',
      isDevDeployment: false,
      format,
      print: (level, line) => original[level](line),
      store: line => void invoke('desktop:log', line),
    })
    Object.assign(console, functions)
    addEventListener('error', event => console.error(event.error ?? event.message))
    addEventListener('unhandledrejection', event => console.error(event.reason))
  }
  console.error('[RENDERER] dump is', hasFile)
}

/** Fills the placeholders of the first value, and adds the values that are left. */
export function format(...values: unknown[]): string {
  const [first, ...rest] = values
  if (typeof first !== 'string') return values.map(toText).join(' ')
  const text = first.replace(/%([sdifjoOc%])/g, (placeholder, kind) => {
    if (kind === '%') return '%'
    if (rest.length === 0) return placeholder
    const value = rest.shift()
    if (kind === 'c') return '' // a style for the console
    if (kind === 'i') return String(Number.parseInt(String(value), 10))
    return 'df'.includes(kind) ? String(Number(value)) : toText(value)
  })
  return [text, ...rest.map(toText)].join(' ')
}

function toText(value: unknown): string {
  if (value instanceof Error) return value.stack ?? String(value)
  if (typeof value !== 'object' || value === null) return String(value)
  try {
    return JSON.stringify(value)
  } catch {
    return String(value) // it holds itself
  }
}
