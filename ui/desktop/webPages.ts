import { ipcInvoke } from './hostMessages'

/** In the system's browser. */
export function openWebPage(address: string): void {
  if (address) {
    ipcInvoke('desktop:browse', address).catch(() => {})
  }
}

/** What the product's web page tells about its newest version; the page itself reaches nothing but the host. */
export function readUpdateInformation(): Promise<string | undefined> {
  return ipcInvoke('util:update-information')
}
