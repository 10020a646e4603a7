import { ipcInvoke, ipcSendSync } from './hostMessages'

/**
 * The page's local storage for the one text that tells its own time. The browser writes its storage many seconds late,
 * so the host keeps a copy, which a crash does not reach. What a closing page writes last may only come to the browser.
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
