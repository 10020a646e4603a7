import { left, right } from '../../share/util/either'
import type { AppServer } from '../desktop/server'
import { answerRequests } from '../listener/listenerUtil'

const MISSING = left('Plugins are not supported')

/** Answers the page's questions about plug-ins and finds out which are installed. */
export function initializePluginManager(server: AppServer): void {
  answerRequests<'plugin'>(server, {
    async: {
      'pluggable:install': () => MISSING,
      'pluggable:uninstall': () => MISSING,
      'pluggable:update': () => MISSING,
      'pluggable:getAllPlugins': () => right([]),
      'pluggable:getActivePlugins': () => right([]),
      'pluggable:togglePluginActive': () => MISSING,
      'pluggable:getTermsOfService': () => MISSING,
      'pluggable:checkPluginCompatibility': () => MISSING,
      'pluggable:getManifestInfo': () => MISSING,
      'pluggable:deleteJunkFiles': () => {},
      'pluggable:migratePlugin': () => {},
    },
  })
}

/** Reads the list of plug-ins anew. */
export function applyPlugins(): void {}
