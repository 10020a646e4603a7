// State that outlives a conversion.

let systemFonts: Readonly<Record<string, string>> = {}
const customStrings = new Map<string, string>()

/** The application's own fonts that the last finished conversion used, names with their files. A dry one doesn't count. */
export const getSystemFont = (): Readonly<Record<string, string>> => systemFonts

export function keepSystemFonts(fonts: ReadonlyMap<string, string>): void {
  systemFonts = Object.fromEntries(fonts)
}

/** Plug-ins keep texts here. */
export function setValueCustomString(key: string, text: string): void {
  customStrings.set(key, text)
}

export const getValueCustomString = (key: string): string | undefined => customStrings.get(key)
