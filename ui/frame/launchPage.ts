import { PreferencePersistenceInitialState } from '../store/preferences'

/** The launcher's first page. Earlier versions kept its name in another form. */
export function readLaunchPage(kept: string): string {
  const isKnown = ['recent', 'starred', 'Recent', 'Starred'].includes(kept)
  return isKnown ? kept.toLowerCase() : PreferencePersistenceInitialState.generalPreference.projectOnLaunch
}
