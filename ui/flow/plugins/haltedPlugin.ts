/** Names the plug-in whose code has been called and has not come back. */
const CALLED = 'calledPlugin'

const forget = () => globalThis.localStorage?.removeItem(CALLED)

/** Code that never comes back takes the whole page along, so its name waits where the next start finds it. */
export async function noteCall(name: string, call: () => Promise<void>): Promise<void> {
  globalThis.localStorage?.setItem(CALLED, name)
  // A page that hears of its end has not come to a halt: the designer was only quicker than the plug-in.
  globalThis.addEventListener?.('pagehide', forget)
  try {
    await call()
  } finally {
    forget()
  }
}

/** The plug-in at which the page came to a halt. It is told once, so the start after this one tries it again. */
export function takeHalted(): string | undefined {
  const name = globalThis.localStorage?.getItem(CALLED) ?? undefined
  forget()
  return name
}
