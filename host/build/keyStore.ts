import { existsSync } from 'node:fs'
import { copyFile, mkdir } from 'node:fs/promises'
import path from 'node:path'
import type { KeyStoreAccess, NewKeyStoreRequest } from '../../share/types/build'
import { ProjectData } from '../data/projectData'
import { replaceWithNote } from '../project/unfinishedSaves'
import { expectReadable, isTaken } from '../utils/fileSystem'
import { getDebugKeyStoreAccess } from './buildData'
import { Commands, IN_ENGLISH } from './commands'
import { getPasswordEnvironment, KEY_PASSWORD, STORE_PASSWORD } from './passwords'
import { joinOutput, type MessageFinder, runJavaTool } from './runTool'

/** Proposed to the designer for a new keystore. */
export const defaultKeystorePath = () => path.join(ProjectData.getWorkspacePath(), 'keystore', 'keystore.jks')

type KeyRequest = KeyStoreAccess & Pick<NewKeyStoreRequest, 'validity'> & NameParts

/** Creates a keystore, or adds a key to it where it exists. */
export async function makeKeyStore(request: KeyRequest): Promise<void> {
  console.log('make keystore', withoutPasswords(request))
  const { buildKeyStorePath, buildKeyAlias, validity } = request
  if (!buildKeyAlias) {
    // The key could be made, but nothing could ever be signed with it.
    throw new Error('Please input key alias')
  }
  if (Number.isNaN(getYears(validity))) {
    throw new Error('Please input validity')
  }
  const hasKeys = await isTaken(buildKeyStorePath)
  if (hasKeys) {
    await checkPassword(request)
  } else {
    await mkdir(path.dirname(buildKeyStorePath), { recursive: true })
  }
  // keytool empties a keystore before it writes the keys again, which a full disk would turn into their loss.
  await replaceWithNote(buildKeyStorePath, async part => {
    if (hasKeys) {
      await copyFile(buildKeyStorePath, part)
    }
    await addKey(request, part)
  })
}

/** Makes the key of debug packages when it is asked for and not there yet. */
export async function makeDebugKeyStore(keyStorePath: string): Promise<void> {
  const access = getDebugKeyStoreAccess()
  if (keyStorePath !== access.buildKeyStorePath || existsSync(keyStorePath)) {
    return
  }
  await makeKeyStore({ ...access, validity: '30', firstLastName: 'Android Debug', organization: 'Android' })
}

export function withoutPasswords<Fields extends object>(record: Fields): Partial<Fields> {
  return Object.fromEntries(Object.entries(record).filter(([name]) => !name.includes('Password'))) as Partial<Fields>
}

/** Completes when the keystore opens with the password. */
async function checkPassword(access: KeyStoreAccess): Promise<void> {
  await expectReadable(access.buildKeyStorePath)
  const args = ['-list', '-keystore', access.buildKeyStorePath, '-storepass:env', STORE_PASSWORD]
  try {
    await runKeytool(args, access, describeFault)
  } catch (error) {
    console.log('password fail')
    throw error
  }
  console.log('password success')
}

/** The words of keytool for a file that no password opens, and last for a folder. */
const DAMAGED = /EOFException|Unrecognized keystore format|file exists, but is empty|file does not exist/
/** The words of keytool for a damaged file, and for a wrong password where the certificates lie in it unencrypted. */
const DAMAGED_OR_LOCKED = 'Integrity check failed'

function describeFault(output: string): string {
  if (DAMAGED.test(output)) {
    return 'This file is damaged, or no keystore'
  }
  return `Keystore password was incorrect${output.includes(DAMAGED_OR_LOCKED) ? ', or the file is damaged' : ''}`
}

async function addKey(request: KeyRequest, file: string): Promise<void> {
  const days = String(getYears(request.validity) * 365)
  const args = ['-genkey', '-v', '-keystore', file, '-alias', request.buildKeyAlias]
  args.push('-storepass:env', STORE_PASSWORD, '-keypass:env', KEY_PASSWORD, '-dname', makeDistinguishedName(request))
  args.push('-keyalg', 'RSA', '-keysize', '2048', '-validity', days)
  // The usual type, PKCS12, knows no key password apart from the store's.
  args.push('-storetype', 'JKS')
  const findReason = (output: string) => findException(output)?.replace(file, request.buildKeyStorePath)
  await runKeytool(args, request, output => findReason(output) ?? 'create keystore fail')
  if (!existsSync(file)) {
    throw new Error('Can not create keystore.')
  }
}

const getYears = (text: string): number => Number.parseInt(text, 10)

/** `describe` makes what the designer reads of a failure from keytool's output. */
async function runKeytool(args: string[], access: KeyStoreAccess, describe: (output: string) => string): Promise<void> {
  const tool = Commands.keytoolPath
  const logExit = (code: unknown) => console.log(`cmd_path: ${tool}, process exit code ${code}`)
  const findMessage: MessageFinder = chunks => describe(joinOutput(chunks, 'output'))
  try {
    await runJavaTool(tool, [IN_ENGLISH, ...args], findMessage, { env: getPasswordEnvironment(access) })
    logExit(0)
  } catch (error) {
    // The code ends a text such as "… failed with code:1"; a tool that could not be started has none.
    if (error instanceof Error && error.cause) {
      logExit(String(error.cause).split(':').at(-1))
    }
    throw error
  }
}

/** The text behind the last exception that the output names. */
function findException(output: string): string | undefined {
  const lines = output.split(/\r?\n/).filter(line => line.includes('Exception'))
  const line = lines.at(-1)
  return line?.split(line.includes('IOException') ? 'IOException:' : 'Exception:')[1]
}

type NameParts = Partial<
  Pick<
    NewKeyStoreRequest,
    'firstLastName' | 'organizationUnit' | 'organization' | 'cityLocality' | 'stateProvince' | 'countryCode'
  >
>

export function makeDistinguishedName(parts: NameParts): string {
  const fields = {
    CN: parts.firstLastName,
    OU: parts.organizationUnit,
    O: parts.organization,
    L: parts.cityLocality,
    ST: parts.stateProvince,
    C: parts.countryCode,
  }
  return Object.entries(fields)
    .map(([name, value]) => `${name}=${value ? escapeNamePart(value) : 'Unkown'}`)
    .join(',')
}

/** Unescaped, "Acme, Inc." would end at the comma. After a doubled backslash keytool would lose the next part. */
const escapeNamePart = (text: string) =>
  text.replace(/[,+"\\<>;=]|^[# ]/g, sign => (sign === '\\' ? '\\5C' : `\\${sign}`))
