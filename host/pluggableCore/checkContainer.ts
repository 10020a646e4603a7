import { createVerify, type Verify } from 'node:crypto'
import { readdir, readFile } from 'node:fs/promises'
import path from 'node:path'
import { Environment } from '../../share/constant/environment'
import { getApiVersion, isCompatibleApiVersion } from '../../share/util/plugins'
import { getToolsPath } from '../project/projectPaths'
import { getDigest, readManifest } from './pluginPackage'
import { unpackArchive } from './tarArchive'
import { createWorkFolder, removeWorkFolder } from './workFolder'

/** The designer's file holds a package and its signature, and nothing else of it is read. */
const ENTRY = /^(\.\/)?[^\\/:]+\.olzplugin(\.sig)?$/

const WRONG_FILE = 'Use the correct plugin'

/** The packages that have passed in this run, with their digests. No other is installed. */
const passed = new Map<string, string>()

export function getPassedDigest(packagePath: string): string {
  const digest = passed.get(packagePath)
  if (!digest) {
    throw new Error(`The package ${packagePath} has not been checked`)
  }
  return digest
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
    const verifier = createVerify('RSA-SHA256')
    const digest = await getDigest(packagePath, verifier)
    await checkSignature(verifier, signaturePath)
    await checkVersion(packagePath)
    if (!(await isWanted(packagePath))) {
      throw new Error('Install cancelled')
    }
    passed.set(packagePath, digest)
    return packagePath
  } catch (error) {
    await removeWorkFolder(folder)
    throw error
  }
}

async function unpackContainer(container: string, folder: string) {
  try {
    await unpackArchive(container, folder, { filter: name => ENTRY.test(name), mostGrowth: 100 })
  } catch (error) {
    if ((error as NodeJS.ErrnoException).syscall) {
      throw error
    }
    // The disk has not refused the file, so it is no archive, or a damaged one.
    console.error(error)
    throw new Error(WRONG_FILE)
  }
  const names = (await readdir(folder)).sort()
  const [signature, plugin] = ['.olzplugin.sig', '.olzplugin'].map(ending => names.find(name => name.endsWith(ending)))
  if (!signature || !plugin) {
    throw new Error(WRONG_FILE)
  }
  return { packagePath: path.join(folder, plugin), signaturePath: path.join(folder, signature) }
}

async function checkSignature(verifier: Verify, signaturePath: string): Promise<void> {
  const keyPath = path.join(getToolsPath(), 'common', 'key', 'public_key.pem')
  let isValid: boolean
  try {
    isValid = verifier.verify(await readFile(keyPath), await readFile(signaturePath))
  } catch (error) {
    console.error(error)
    throw new Error('Authentication failed. Please use the correct plugin.')
  }
  if (!isValid) {
    throw new Error('Signature Verification Failed')
  }
}

async function checkVersion(packagePath: string): Promise<void> {
  const manifest = await readManifest(packagePath)
  const version = getApiVersion(manifest)
  if (!isCompatibleApiVersion(version)) {
    console.log('New Plugin Info:', JSON.stringify(manifest))
    const own = Environment.apiVersion
    throw new Error(`The plugin's api version(v${version}) is not supported by current version(v${own}).`)
  }
}
