type Platform = 'darwin' | 'win32' | 'linux'

/** The operating system, which the host knows by its process, the page by its browser. */
export function getPlatform(): Platform {
  const { process, navigator } = globalThis as {
    process?: { platform?: string }
    navigator?: { platform?: string }
  }
  const name = process?.platform ?? navigator?.platform ?? ''
  if (/^(darwin|mac)/i.test(name)) {
    return 'darwin'
  }
  return /^win/i.test(name) ? 'win32' : 'linux'
}

/** A path as the designer's system writes it. */
export function convertPathSeparatorAsOS(path: string): string {
  return getPlatform() === 'win32' ? path.replaceAll('/', '\\') : path
}
