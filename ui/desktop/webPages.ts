import { invoke } from './channel'

/** In the system's browser. */
export function openWebPage(address: string): void {
  if (address) {
    invoke('desktop:browse', address).catch(() => {})
  }
}

/** What the product's web page tells about its newest version; the page itself reaches nothing but the host. */
export async function readUpdateInformation(): Promise<string | undefined> {
  return (await invoke('desktop:update-information')) as string | undefined
}
