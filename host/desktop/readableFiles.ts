import { realpath } from 'node:fs/promises'
import path from 'node:path'

// The page may read what lies below these folders, and the single files that its user has chosen, dropped or pasted.
const folders = new Set<() => string>()
const files = new Set<string>()

/** Allows a folder, which is asked for at each request, because it may change with the project. */
export function allowFolder(getFolder: () => string): void {
  folders.add(getFolder)
}

export function allowFiles(paths: readonly string[]): void {
  for (const file of paths) {
    files.add(path.resolve(file))
  }
}

/** Gives a path back the first slash, which its address has lost. On Windows only network folders have one. */
export const readAddress = (name: string, system = process.platform) =>
  system === 'win32' && !name.startsWith('/') ? name : `/${name}`

/** The file itself when the page may read it. */
export async function findReadableFile(file: string): Promise<string | undefined> {
  if (files.has(path.resolve(file))) {
    return file
  }
  const all = [...folders].map(getFolder => getFolder())
  // Into any other folder only a link leads, and to ask the disk takes its time.
  const likely = all.filter(folder => file.startsWith(folder))
  for (const folder of new Set([...likely, ...all])) {
    const found = await findInside(folder, file)
    if (found) {
      return found
    }
  }
  return undefined
}

/** The file `name` below `folder`, or nothing when it lies outside, also by way of a link. */
export async function findInside(folder: string, name: string): Promise<string | undefined> {
  const wanted = path.resolve(folder, name)
  // On Windows that is another drive or server. A stranger's server that is asked could learn the user's login.
  if (!folder || path.isAbsolute(path.relative(folder, wanted))) {
    return undefined
  }
  try {
    const [root, file] = await Promise.all([realpath(folder), realpath(wanted)])
    const way = path.relative(root, file)
    return way === '..' || way.startsWith(`..${path.sep}`) || path.isAbsolute(way) ? undefined : file
  } catch {
    return undefined
  }
}
