import { isDefined } from '../../share/util/lists'
import { ipcInvoke } from './hostMessages'

const files = new Map<number, File>()
let lastKey = 0

/**
 * The address from which the page can load a stored "file://" or "plugin://" address. These hold the raw path, in
 * which "#", "%" and "?" are ordinary characters; everything else comes back as it is.
 */
export function loadable(address: string): string {
  const [, scheme, path] = /^(file|plugin):\/\/(.*)$/s.exec(address) ?? []
  if (!scheme || path === undefined) {
    return address
  }
  // Where paths begin with a slash, a backslash is an ordinary character too.
  const steps = path.startsWith('/') ? path.slice(1) : path.replaceAll('\\', '/').replace(/^\//, '')
  return `/${scheme}/${steps.split('/').map(encodeURIComponent).join('/')}`
}

/** The paths of those files that have one. */
export const getPaths = async (files: readonly File[]): Promise<string[]> =>
  (await Promise.all(files.map(pathOf))).filter(isDefined)

/** The absolute path of a dropped, pasted or chosen file. */
export async function pathOf(file: File): Promise<string | undefined> {
  const key = ++lastKey
  // The host finds the file there.
  Object.assign(window, { desktopFiles: files })
  files.set(key, file)
  try {
    return await ipcInvoke('desktop:path', key)
  } finally {
    files.delete(key)
  }
}
