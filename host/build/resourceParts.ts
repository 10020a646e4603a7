import { mkdir, readdir, rename } from 'node:fs/promises'
import { availableParallelism } from 'node:os'
import path from 'node:path'
import { runSomeAtOnce } from '../../share/util/someAtOnce'
import type { AABBuildData } from './buildData'

/** A folder of resources, and the archive that they are compiled into. */
export type ResourcePart = { folder: string; compiledPath: string }

const PICTURES = 'drawable-nodpi'
/** Pictures for which one more compiler is worth its start. */
const FEWEST_PICTURES = 20

/** The compiler packs one picture after the other, so many are spread over folders that are compiled at once. */
export async function divideResources(data: AABBuildData): Promise<ResourcePart[]> {
  const { buildPath, buildResPath, resourcesPath } = data
  const names = await readdir(path.join(buildResPath, PICTURES))
  const count = Math.min(availableParallelism(), Math.ceil(names.length / FEWEST_PICTURES))
  const parts = [{ folder: buildResPath, compiledPath: resourcesPath }]
  for (let number = 1; number < count; number++) {
    const folder = path.join(buildPath, `res${number}`)
    await mkdir(path.join(folder, PICTURES), { recursive: true })
    parts.push({ folder, compiledPath: path.join(buildPath, `resources${number}.zip`) })
  }
  await runSomeAtOnce(names.entries(), async ([place, name]) => {
    const { folder } = parts[place % parts.length] as ResourcePart
    await rename(path.join(buildResPath, PICTURES, name), path.join(folder, PICTURES, name))
  })
  return parts
}
