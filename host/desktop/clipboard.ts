import { X11Clipboard } from './x11Clipboard'

let connection: Promise<X11Clipboard | undefined> | undefined

/** The media types that the system's clipboard offers. */
export async function getClipboardFormats(): Promise<string[]> {
  return (await (await connect())?.getFormats()) ?? []
}

/** Nothing when the clipboard does not offer this media type. */
export async function readClipboard(format: string): Promise<Buffer | undefined> {
  return (await connect())?.read(format)
}

export async function clearClipboard(): Promise<void> {
  ;(await connect())?.clear()
}

/** Calls back whenever something is copied. */
export async function followClipboard(listener: () => void): Promise<void> {
  ;(await connect())?.follow(listener)
}

function connect(): Promise<X11Clipboard | undefined> {
  connection ??= X11Clipboard.connect()
  return connection
}
