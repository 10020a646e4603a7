import { verify } from 'node:crypto'
import { readdir, readFile } from 'node:fs/promises'
import path from 'node:path'
import { promisify } from 'node:util'
import { Environment } from '../../share/constant/environment'
import { log } from '../../share/util/log'
import { getApiVersion, isCompatibleApiVersion } from '../../share/util/plugins'
import { getToolsPath } from '../project/projectPaths'
import { getIntegrity, readManifest } from './pluginPackage'
import { unpackArchive } from './tarArchive'
import { createWorkFolder, removeWorkFolder } from './workFolder'

/** The designer's file holds a package and its signature, and nothing else of it is read. */
const ENTRY = /^(\.\/)?[^\\/:]+\.olzplugin(\.sig)?$/

/** The packages that have passed in this run, with their digests. No other is installed. */
const passed = new Map<string, string>()

export function getPassedIntegrity(packagePath: string): string {
  const integrity = passed.get(packagePath)
  if (!integrity) {
    throw new Error(`The package ${packagePath} has not been checked`)
  }
  return integrity
}

/**
 * Gives the package inside the designer's file when its maker is trusted, it fits this version, and it is wanted. It
 * lies in a folder of its own, which goes with the installation; a refusal leaves nothing.
 */
export async function checkContainer(
  container: string,
  isWanted: (packagePath: string) => Promise<boolean>,
): Promise<string> {
  const folder = await createWorkFolder()
  try {
    const { packagePath, signaturePath } = await unpackContainer(container, folder)
    const bytes = await readFile(packagePath)
    await checkSignature(bytes, signaturePath)
    const integrity = await getIntegrity(bytes)
    await checkManifest(packagePath, integrity)
    if (!(await isWanted(packagePath))) {
      throw new Error('Install cancelled')
    }
    passed.set(packagePath, integrity)
    return packagePath
  } catch (error) {
    await removeWorkFolder(folder)
    throw error
  }
}

async function unpackContainer(container: string, folder: string) {
  await unpackArchive(container, folder, { filter: name => ENTRY.test(name) })
  const names = (await readdir(folder)).sort()
  const [signature, plugin] = ['.olzplugin.sig', '.olzplugin'].map(ending => names.find(name => name.endsWith(ending)))
  if (!signature || !plugin) {
    throw new Error('Use the correct plugin')
  }
  return { packagePath: path.join(folder, plugin), signaturePath: path.join(folder, signature) }
}

async function checkSignature(bytes: Uint8Array, signaturePath: string): Promise<void> {
  const keyPath = path.join(getToolsPath(), 'common', 'key', 'public_key.pem')
  const isValid = await Promise.all([readFile(keyPath, 'utf8'), readFile(signaturePath)])
    .then(([key, signature]) => promisify(verify)('RSA-SHA256', bytes, key, signature))
    .catch(error => {
      log.error(error)
      throw new Error('Authentication failed. Please use the correct plugin.')
    })
  if (!isValid) {
    throw new Error('Signature Verification Failed')
  }
}

async function checkManifest(packagePath: string, integrity: string): Promise<void> {
  const manifest = await readManifest(packagePath)
  if (manifest._integrity !== integrity) {
    throw new Error('The integrity of plugin is broken') // it has changed since its signature was checked
  }
  const version = getApiVersion(manifest)
  if (!isCompatibleApiVersion(version)) {
    log.log('New Plugin Info:', JSON.stringify(manifest))
    const own = Environment.apiVersion
    throw new Error(`The plugin's api version(v${version}) is not supported by current version(v${own}).`)
  }
}
