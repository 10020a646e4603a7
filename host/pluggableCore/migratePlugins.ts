/*
 * Copies the application's base manifest to the places where a matching plug-in needs it. The
 * table pairs a name and an interface version with the work to do, and entries without an active
 * plug-in of both are skipped. Failures to read or write are logged and not thrown.
 */
import { readFile, writeFile } from 'node:fs/promises'
import type { Plugin } from '../../share/types/plugin'
import { getErrorMessage } from '../../share/util/errors'
import { getBaseManifest } from '../build/baseFiles'
import { getPluginsPath } from './pluginPaths'

type Migration = Pick<Plugin, 'name' | 'apiVersion'>

/** The work for plug-ins of these names and interfaces, such as a copy of the application's own files. */
const MIGRATIONS: readonly (Migration & { run: (migration: Migration) => Promise<void> })[] = [
  { name: 'clockface', apiVersion: 2, run: copyBaseManifest },
]

/** Brings the active plug-ins up to date with this version of the application. */
export async function migratePlugins(plugins: readonly Plugin[]): Promise<void> {
  // The version must be equal, not just compatible: a "clockface" made for 2.7 gets no migration
  // from the entry for 2.
  const wanted = MIGRATIONS.filter(({ name, apiVersion }) =>
    plugins.some(plugin => plugin.name === name && plugin.apiVersion === apiVersion),
  )
  await Promise.all(wanted.map(migration => migration.run(migration)))
}

async function copyBaseManifest({ name, apiVersion }: Migration): Promise<void> {
  const manifest = await readFile(getBaseManifest(), 'utf8').catch(error => {
    console.error('failed to find base manifest.', getErrorMessage(error))
  })
  if (manifest === undefined) {
    return
  }
  const own = getPluginsPath(name, 'runtime', 'base', 'merged-manifest', 'AndroidManifest.xml')
  const copies = [own, getBaseManifest('plugins')]
  // A copy that can't be read gives undefined, which differs from every text, so a missing file
  // counts as outdated and is written.
  const texts = await Promise.all(copies.map(copy => readFile(copy, 'utf8').catch(() => undefined)))
  const outdated = copies.filter((_, index) => texts[index] !== manifest)
  if (outdated.length === 0) {
    console.info(`The migration of ${name} (v${apiVersion}) was already done`)
    return
  }
  for (const copy of outdated) {
    // Each write has its own catch, so one that fails, for instance because its folder is missing,
    // does not keep the other from being written.
    await writeFile(copy, manifest).catch(error => console.error('failed :', getErrorMessage(error)))
  }
  console.info(`The migration of ${name} (v${apiVersion}) is done`)
}
