import { execFileSync } from 'node:child_process'
import { createHash, randomBytes } from 'node:crypto'
import { mkdtempSync } from 'node:fs'
import { cp, mkdir, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { checkContainer } from '../host/pluggableCore/checkContainer'
import { installPlugin } from '../host/pluggableCore/installPlugin'
import { getPluginsPath, setUpPluginsPath } from '../host/pluggableCore/pluginPaths'
import { createProjectFolders } from '../host/project/projectFixture'
import { packPlugin } from '../scripts/packPlugin'
import { startApplication } from './desktop.bench'
import { type Report, timeOf } from './measure'

const ROUNDS = 3
const FILES = 200
const SIZE = 50e6
const STARTS = 1
const PLUGINS = 5
const PLUGIN = { version: '1.0.0', main: 'main.js', apiVersion: 2, _active: true, activationPoints: ['init'] }

export default async function measurePlugins(report: Report): Promise<void> {
  await measureStart(report)
  await measureInstallation(report)
}

/** The first paint does not wait for plug-ins. */
async function measureStart(report: Report): Promise<void> {
  const homes = [0, PLUGINS].map(count => ({
    count,
    home: mkdtempSync(path.join(tmpdir(), 'bench-')),
    times: [] as number[],
  }))
  const code = await readFile('scripts/fixture/everyPoint/main.js')
  for (const { count, home } of homes) {
    const plugins = Array.from({ length: count }, (_, index) => ({
      ...PLUGIN,
      name: `plugin-${index}`,
      url: `plugin://plugin-${index}/main.js`,
    }))
    for (const { name } of plugins) {
      await mkdir(path.join(home, 'Olzara', 'plugins', name), { recursive: true })
      await writeFile(path.join(home, 'Olzara', 'plugins', name, 'main.js'), code)
    }
    if (count) {
      await writeFile(path.join(home, 'Olzara', 'plugins', 'plugins.json'), JSON.stringify(plugins))
    }
  }
  // The first start of each makes its profile and does not count.
  for (let start = 0; start <= STARTS; start++) {
    for (const { home, times } of homes) {
      const { launcher } = await startApplication(home)
      if (start > 0) {
        times.push(launcher)
      }
    }
  }
  const [without] = homes
  for (const { count, home, times } of homes) {
    const limit = count ? { times: 1.1, of: without?.times ?? [] } : undefined
    report(`start to the launcher with ${count} plug-ins`, times, limit)
    await rm(home, { recursive: true, force: true, maxRetries: 20, retryDelay: 100 })
  }
}

/** Checking and installing a large plug-in beside unpacking it with the system's tar and digesting it twice. */
async function measureInstallation(report: Report): Promise<void> {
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
        await timeOf(async () => {
          await installPlugin({ packagePath: await checkContainer(file, async () => true) })
        }),
      )
      const target = path.join(root, 'unpacked')
      await mkdir(target)
      bare.push(
        await timeOf(async () => {
          execFileSync('tar', ['-xzf', plugin, '-C', target])
          const bytes = await readFile(plugin)
          createHash('sha256').update(bytes).digest()
          createHash('sha512').update(bytes).digest()
        }),
      )
      await rm(target, { recursive: true })
      await rm(getPluginsPath('clockface'), { recursive: true })
    }
    report(`tar -x and two digests of ${SIZE / 1e6} MB`, bare)
    report(`a plug-in of ${SIZE / 1e6} MB is checked and installed`, own, { times: 1.5, of: bare })
  } finally {
    await remove()
  }
}
