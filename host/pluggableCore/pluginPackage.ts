import { createHash } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import path from 'node:path'
import type { PluginManifest } from '../../share/types/plugin'
import { getErrorMessage } from '../../share/util/errors'
import { getPlugin } from './installedPlugins'
import { getPluginsPath, isPluginName, staysBelow } from './pluginPaths'
import { readArchivedText, readParts, unpackArchive } from './tarArchive'

/** Everything that belongs to a package lies in this folder of its archive. */
const TOP = 'package/'
const MANIFEST = 'package.json'
const TERMS = 'TermsOfService.txt'

/** The facts that a package tells of itself. */
export async function readManifest(packagePath: string): Promise<PluginManifest> {
  return parseManifest(packagePath, await readArchivedText(packagePath, TOP + MANIFEST))
}

/** Puts the package's files into an empty folder, and gives what they say of themselves. */
export async function unpackPackage(packagePath: string, folder: string): Promise<PluginManifest> {
  await unpackArchive(packagePath, folder, { strip: 1, filter: name => name.startsWith(TOP) })
  return parseManifest(packagePath, await readFile(path.join(folder, MANIFEST), 'utf8').catch(() => undefined))
}

/** The digest of a package. `others` get the same bytes, so that it is read once. */
export async function getDigest(packagePath: string, ...others: { update(part: Buffer): unknown }[]): Promise<string> {
  const digest = createHash('sha256')
  for await (const part of readParts(packagePath)) {
    for (const reader of [digest, ...others]) {
      reader.update(part)
    }
  }
  return digest.digest('hex')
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

function parseManifest(packagePath: string, text = ''): PluginManifest {
  try {
    const manifest = JSON.parse(text)
    if (isPluginName(manifest.name) && staysBelow(manifest.main ?? '.')) {
      return manifest
    }
  } catch {}
  throw new Error(`The package ${packagePath} does not contain a valid manifest`)
}
