import { ipcInvoke } from './hostMessages'

/** Opens the system's browser. */
export function openWebPage(address: string): void {
  if (address) {
    ipcInvoke('desktop:browse', address).catch(() => {})
  }
}

/** The newest version, as the product's web page tells it; the page itself reaches nothing but the host. */
export function readUpdateInformation(): Promise<string | undefined> {
  return ipcInvoke('util:update-information')
}
