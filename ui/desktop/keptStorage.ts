import { ipcInvoke, ipcSendSync } from './hostMessages'

/**
 * The page's state lies in two stores, because neither is sure to have it all: the browser writes its own many seconds
 * late, and what a closing page writes last may not reach the host. Older versions and `theme.js` know the browser's
 * alone. So the text tells its own time, and the newer one counts.
 */
export const keptStorage = {
  getItem(key: string): string | null {
    const [own, copy] = [localStorage.getItem(key), ipcSendSync('util:kept-state') ?? null]
    return getTime(copy) > getTime(own) ? copy : own
  },
  setItem(key: string, text: string): void {
    ipcInvoke('util:keep-state', text).catch(error => console.error('failed to keep the preferences:', error))
    localStorage.setItem(key, text)
  },
}

/** Older versions write no time, and know nothing of the copy. So a text without one came after it. */
function getTime(text: string | null): number {
  try {
    return Number(JSON.parse(text ?? '').time ?? Number.POSITIVE_INFINITY)
  } catch {
    return -1
  }
}
