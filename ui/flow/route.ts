import { navigate } from 'wouter/use-hash-location'

/** The launcher or the editor, which the window shows. Views read the route with the router. */
type Route = '/' | '/editor' | `/dashboard${string}`

/** Shows another page at once; there is no way back to the one before. */
export function replaceRoute(route: Route): void {
  // Tests of flows have no page.
  if (typeof location !== 'undefined') {
    navigate(route, { replace: true })
  }
}

/** A project may be open, and with it work that is not saved. */
export const isEditorShown = (): boolean => typeof location !== 'undefined' && /^#\/?editor/i.test(location.hash)
