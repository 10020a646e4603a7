import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import os from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { packFiles } from '../project/projectFixture'
import { makeBaseModule } from './packageArchives'

test('resources that can not be read end the build with the reason', async () => {
  const folder = await mkdtemp(path.join(os.tmpdir(), 'module-'))
  const linked = path.join(folder, 'linked.apk')
  const archive = await packFiles({ 'AndroidManifest.xml': 'manifest'.repeat(100), 'resources.pb': 'table' })
  await writeFile(linked, archive.fill(0xff, 50, 60)) // in the packed manifest
  await expect(makeBaseModule(linked, path.join(folder, 'base.zip'))).rejects.toThrow('invalid')
  await rm(folder, { recursive: true })
})
