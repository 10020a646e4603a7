import { existsSync } from 'node:fs'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { checkContainer } from '../host/pluggableCore/checkContainer'
import { installPlugin } from '../host/pluggableCore/installPlugin'
import { getPluginsPath, setUpPluginsPath } from '../host/pluggableCore/pluginPaths'
import { createProjectFolders } from '../host/project/projectFixture'
import type { PluginCode, PluginObjects, ProjectSettingBucket } from '../share/types/pluginCode'
import { packPlugin } from './packPlugin'

test('our own plug-in is trusted here, and brings phones of two sizes', async () => {
  const { root, remove } = await createProjectFolders()
  try {
    await setUpPluginsPath()
    const file = path.join(root, 'clockface.olzplugin')
    await packPlugin('plugins/clockface', file)
    const { name, main } = await installPlugin({ packagePath: await checkContainer(file, async () => true) })
    expect(existsSync(getPluginsPath(name, 'runtime', 'base', 'merged-manifest'))).toBe(true)

    const buckets = new Map<string, ProjectSettingBucket>()
    const olzSetting: Partial<PluginObjects['olzSetting']> = {
      addSettingBucket: bucket => void buckets.set(bucket.id, bucket),
      removeSettingBucket: id => void buckets.delete(id),
    }
    vi.stubGlobal('olzSetting', olzSetting)
    const code = (await import(/* @vite-ignore */ getPluginsPath(name, main))) as Required<PluginCode>
    code.init?.(undefined as never)
    expect([...buckets.values()].map(({ profile, width, height }) => [profile, width, height])).toEqual([
      ['mobile', 1080, 1080],
      ['mobile', 540, 1080],
    ])
    code.deinit?.(undefined as never)
    expect(buckets.size).toBe(0)
  } finally {
    vi.unstubAllGlobals()
    await remove()
  }
})
