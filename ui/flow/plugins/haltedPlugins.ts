/** Names the plug-ins whose code has been called and has not come back. */
const CALLED = 'calledPlugins'

const read = (): string[] => JSON.parse(globalThis.localStorage?.getItem(CALLED) ?? '[]')
const write = (names: readonly string[]) => globalThis.localStorage?.setItem(CALLED, JSON.stringify(names))

/** Code that never comes back takes the whole page along, so it is noted where the next start finds it. */
export async function noteCall(name: string, call: () => Promise<void>): Promise<void> {
  write([...read(), name])
  try {
    await call()
  } finally {
    write(read().filter(other => other !== name))
  }
}

/** The plug-ins at which the page has come to a halt. They are told once: the start after this one tries them again. */
export function takeHalted(): string[] {
  const names = read()
  write([])
  return names
}
