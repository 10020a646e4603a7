import { webcrypto } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import type { PluginManifest } from '../../share/types/plugin'
import { getErrorMessage } from '../../share/util/errors'
import { getPlugin } from './installedPlugins'
import { getPluginsPath, isPluginName, staysBelow } from './pluginPaths'
import { readArchivedText, unpackArchive } from './tarArchive'

/** Everything that belongs to a package lies in this folder of its archive. */
const TOP = 'package/'
const TERMS = 'TermsOfService.txt'

/** What the package says of itself, with the digest of the package. */
export async function readManifest(packagePath: string): Promise<PluginManifest> {
  const manifest = parseManifest(await readArchivedText(packagePath, `${TOP}package.json`))
  if (!manifest) {
    throw new Error(`The package ${packagePath} does not contain a valid manifest`)
  }
  return { ...manifest, _integrity: await getIntegrity(await readFile(packagePath)) }
}

/** A digest as package managers write it. */
export async function getIntegrity(bytes: Uint8Array<ArrayBuffer>): Promise<string> {
  return `sha512-${Buffer.from(await webcrypto.subtle.digest('SHA-512', bytes)).toString('base64')}`
}

/** The terms of a package, or of the installed plug-in whose address is given. */
export async function getTermsOfService(address: string): Promise<string> {
  const [, installedName] = /^plugin:\/\/([^/]+)\//.exec(address) ?? []
  try {
    const text = installedName
      ? await readFile(getPluginsPath(getPlugin(installedName).name, TERMS), 'utf8')
      : await readArchivedText(address, TOP + TERMS)
    if (text === undefined) {
      throw new Error(`There is no ${TERMS}.`)
    }
    return text
  } catch (error) {
    throw new Error(`failed to get TermsOfService of ${address}. ${getErrorMessage(error)}`)
  }
}

export const unpackPackage = (packagePath: string, folder: string): Promise<void> =>
  unpackArchive(packagePath, folder, { strip: 1, filter: name => name.startsWith(TOP) })

function parseManifest(text = ''): PluginManifest | undefined {
  try {
    const manifest = JSON.parse(text)
    return isPluginName(manifest.name) && staysBelow(manifest.main ?? '.') ? manifest : undefined
  } catch {
    return undefined
  }
}
