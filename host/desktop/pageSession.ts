import type { WindowAccess } from './appWindow'
import type { AppServer } from './server'

/** Milliseconds for which the page may be silent before the host lets go of it. */
const SILENCE = 5000

export type PageSession = {
  /** For a page that is alive or soon will be: takes hold of it again where the host has let go. */
  attach(): Promise<void>
}

/**
 * While DevTools is attached, the browser waits for ever for a page that hangs, and a close does nothing.
 * So the host lets go of a silent page, and the browser then closes it a second after it is asked to.
 *
 * @param onEnabled the page can be asked again; one that has loaded meanwhile is still to be welcomed
 */
export function holdPage(server: AppServer, access: WindowAccess, onEnabled: () => Promise<void>): PageSession {
  const { tools, targetId } = access
  /** When the page has last shown that it is alive. */
  let heardAt = Date.now()
  /** Nothing while the host has let go of the page. */
  let attached: Promise<void> | undefined = Promise.resolve()

  const openSession = async () => {
    access.session = (await tools.send('Target.attachToTarget', { targetId, flatten: true })).sessionId
    // A page that has crashed answers only when it is there again.
    const enabled = tools.send('Page.enable', {}, access.session)
    enabled.then(onEnabled).catch(() => {}) // gone again
  }
  const attach = () => {
    heardAt = Date.now()
    attached ??= openSession()
    return attached
  }
  setInterval(() => {
    if (server.unanswered > 0) {
      // The page waits for the host, and cannot say anything.
      heardAt = Date.now()
    }
    if (attached && Date.now() - heardAt > SILENCE) {
      attached = undefined
      tools.send('Target.detachFromTarget', { sessionId: access.session }).catch(() => {})
    }
    server.push('desktop:alive?')
  }, 1000).unref()
  return { attach }
}
