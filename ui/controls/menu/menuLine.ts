import { Environment } from '../../../share/constant/environment'
import { finishEditing } from '../../store/finishEditing'
import type { AppStore, RootState } from '../../store/rootReducer'
import type { ShortcutRecord } from '../../store/shortcuts'

/** What a menu draws and does. Its name and its key come from the shortcut; one without a key has a name. */
export type MenuLine = ({ shortcut: ShortcutRecord; name?: string } | { shortcut?: undefined; name: string }) & {
  /** Always, when absent. */
  isEnabled?: (state: RootState) => boolean
  run: (store: AppStore) => void
}

export type MenuEntry = MenuLine | 'divider'

export const getLineName = ({ name, shortcut }: MenuLine): string => name ?? shortcut?.name ?? ''

export const getKeyLabel = (shortcut: ShortcutRecord): string =>
  Environment.isDarwin ? shortcut.mac : shortcut.windows

/** The one way in which a menu, a key or a button does its work. */
export function runLine({ isEnabled, run }: MenuLine, store: AppStore): void {
  // A typed number belongs to what was selected before the command.
  finishEditing('command')
  if (isEnabled?.(store.getState()) ?? true) {
    run(store)
  }
}
