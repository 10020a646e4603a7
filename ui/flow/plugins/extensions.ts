import { inTime } from './inTime'

/** Milliseconds that the editor waits for one of several answers. */
const PATIENCE = 5000

/** A plug-in's answer at one of the editor's points: a function, or a plain value. */
type Extension = { name: string; response: unknown; priority: number }

/** A moment at which the editor asks the plug-ins. */
export type ExtensionPoint = { name: string; extensions: Extension[] }

const registeredExtension = new Map<string, ExtensionPoint>()

/** Puts a new, empty point under the name. */
export function add(point: string): ExtensionPoint {
  const created: ExtensionPoint = { name: point, extensions: [] }
  registeredExtension.set(point, created)
  return created
}

/** Lower priorities run first, equal ones in the order in which they came. */
export function register(point: string, name: string, response: unknown, priority = 0): void {
  const { extensions } = registeredExtension.get(point) ?? add(point)
  const later = extensions.findIndex(other => other.priority > priority)
  extensions.splice(later < 0 ? extensions.length : later, 0, { name, response, priority })
}

/** The points that exist, of these names or all. */
export function get(names?: readonly string[]): Record<string, ExtensionPoint> {
  const points = [...registeredExtension].filter(([name]) => names?.includes(name) ?? true)
  return Object.fromEntries(points)
}

/** Asks all extensions at once. Undefined where none has registered. */
export function execute(point: string, input?: unknown): unknown[] | undefined {
  return registeredExtension
    .get(point)
    ?.extensions.map(({ response }) => (typeof response === 'function' ? response(input) : response))
}

/** Asks or tells each extension for itself. One that fails or never answers keeps nothing from the others. */
export function askEach(point: string, input?: unknown): Promise<unknown[]> {
  const { extensions = [] } = registeredExtension.get(point) ?? {}
  return Promise.all(
    extensions.map(async ({ name, response }) => {
      try {
        const answer = typeof response === 'function' ? response(input) : response
        return await inTime(answer, PATIENCE, 'There is no answer.')
      } catch (error) {
        console.error(`the plug-in's "${name}" failed at "${point}":`, error)
        return undefined
      }
    }),
  )
}

/** Hands the input from one extension to the next. Undefined where none has registered. */
export function executeSerial(point: string, input?: unknown): Promise<unknown> | undefined {
  const found = registeredExtension.get(point)
  return found && runInTurn(found.extensions, input)
}

async function runInTurn(extensions: readonly Extension[], input: unknown): Promise<unknown> {
  let value = input
  for (const { response } of extensions) {
    if (typeof response === 'function') {
      value = await response(value)
    } else if (Array.isArray(value)) {
      value.push(response)
    }
  }
  return value
}
