import type { TextCommand } from '../../share/types/requests/desktop'
import { isHosted } from './channel'
import { ipcInvoke, onHostPush } from './hostMessages'

// Menus ask at every draw, so the answer has to be there already.
let formats: readonly string[] = []

/** The media types on the system's clipboard, as of its last change. */
export function getClipboardFormats(): readonly string[] {
  return formats
}

export function clearClipboard(): void {
  formats = []
  ipcInvoke('desktop:clear-clipboard').catch(() => {})
}

/** Edits the text in the field that has the focus. The page alone would need a permission to paste. */
export function runTextCommand(command: TextCommand): void {
  ipcInvoke('desktop:edit-text', command).catch(() => {})
}

async function refresh(): Promise<void> {
  formats = (await ipcInvoke('desktop:clipboard-formats')) ?? []
}

/** Follows the clipboard. Called once, at the start. */
export function watchClipboard(): void {
  if (!isHosted) {
    return
  }
  const update = () => void refresh().catch(() => {})
  // Some systems tell of a copy made elsewhere only once the window has the focus again.
  addEventListener('focus', update)
  onHostPush('desktop:clipboard-changed', update)
  update()
}
