import { execFileSync } from 'node:child_process'
import { createHash, randomBytes } from 'node:crypto'
import { cp, mkdir, readFile, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { checkContainer } from '../host/pluggableCore/checkContainer'
import { installPlugin } from '../host/pluggableCore/installPlugin'
import { getPluginsPath, setUpPluginsPath } from '../host/pluggableCore/pluginPaths'
import { createProjectFolders } from '../host/project/projectFixture'
import { packPlugin } from '../scripts/packPlugin'
import { describeTimes } from './measure'

const ROUNDS = 15
const FILES = 200
const SIZE = 50e6

/** Checking and installing a large plug-in beside unpacking it with the system's tar and digesting it twice. */
export default async function measurePlugins(report: (line: string) => void): Promise<void> {
  const { root, remove } = await createProjectFolders()
  try {
    await setUpPluginsPath()
    const folder = path.join(root, 'clockface')
    await cp('plugins/clockface', folder, { recursive: true })
    await mkdir(path.join(folder, 'data'))
    for (let index = 0; index < FILES; index++) {
      await writeFile(path.join(folder, 'data', String(index)), randomBytes(SIZE / FILES))
    }
    const file = path.join(root, 'large.olzplugin')
    await packPlugin(folder, file)
    execFileSync('tar', ['-xf', file, '-C', root])
    const plugin = path.join(root, 'plugin.olzplugin')

    const [own, bare]: [number[], number[]] = [[], []]
    for (let round = 0; round < ROUNDS; round++) {
      own.push(
        await measureOnce(async () => {
          await installPlugin({ packagePath: await checkContainer(file, async () => true) })
        }),
      )
      const target = path.join(root, 'unpacked')
      await mkdir(target)
      bare.push(
        await measureOnce(async () => {
          execFileSync('tar', ['-xzf', plugin, '-C', target])
          const bytes = await readFile(plugin)
          createHash('sha256').update(bytes).digest()
          createHash('sha512').update(bytes).digest()
        }),
      )
      await rm(target, { recursive: true })
      await rm(getPluginsPath('clockface'), { recursive: true })
    }
    report(`checking and installing ${SIZE / 1e6} MB: ${describeTimes(own)}`)
    report(`tar -x and two digests: ${describeTimes(bare)}`)
  } finally {
    await remove()
  }
}

async function measureOnce(run: () => Promise<void>): Promise<number> {
  const start = performance.now()
  await run()
  return performance.now() - start
}
