import { existsSync } from 'node:fs'
import { copyFile, mkdir } from 'node:fs/promises'
import path from 'node:path'
import type { KeyStoreAccess, NewKeyStoreRequest } from '../../share/types/build'
import { ProjectData } from '../data/projectData'
import { expectReadable } from '../utils/fileSystem'
import { flushFile } from '../utils/flushedFile'
import { replaceFile } from '../utils/replaceFile'
import { spawnProcess } from '../utils/spawnProcess'
import { getBinaryEncoding } from '../utils/toolOutput'
import { getDebugKeyStoreAccess } from './buildData'
import { Commands, IN_ENGLISH } from './commands'
import { getPasswordEnvironment, KEY_PASSWORD, STORE_PASSWORD } from './passwords'

/** Proposed to the designer for a new keystore. */
export const defaultKeystorePath = () => path.join(ProjectData.getWorkspacePath(), 'keystore', 'keystore.jks')

/** Creates a keystore, or adds a key to it where it exists, and gives its path. */
export async function makeKeyStore(request: NewKeyStoreRequest): Promise<string> {
  console.log('make keystore', withoutPasswords(request))
  return createKey(request)
}

/** Completes when the keystore opens with the password. */
export async function checkPassword(request: KeyStoreAccess): Promise<void> {
  const { buildKeyStorePath } = request
  await expectReadable(buildKeyStorePath)
  let output = ''
  try {
    await runKeytool(['-list', '-keystore', buildKeyStorePath, '-storepass:env', STORE_PASSWORD], request, text => {
      output += text
    })
  } catch {
    console.log('password fail')
    throw new Error(describeFault(output))
  }
  console.log('password success')
}

/** What keytool says of a file that no password opens. */
const DAMAGED = /EOFException|Unrecognized keystore format|file exists, but is empty/
/** It says the same of a wrong password where another program has left the certificates unencrypted. */
const DAMAGED_OR_LOCKED = 'Integrity check failed'

function describeFault(output: string): string {
  if (DAMAGED.test(output)) {
    return 'This file is damaged, or no keystore'
  }
  return `Keystore password was incorrect${output.includes(DAMAGED_OR_LOCKED) ? ', or the file is damaged' : ''}`
}

/** Makes the key of debug packages when it is asked for and not there yet. */
export async function makeDebugKeyStore(keyStorePath: string): Promise<void> {
  const access = getDebugKeyStoreAccess()
  if (keyStorePath !== access.buildKeyStorePath || existsSync(keyStorePath)) {
    return
  }
  await createKey({ ...access, validity: '30', firstLastName: 'Android Debug', organization: 'Android' })
}

export function withoutPasswords<Fields extends object>(record: Fields): Partial<Fields> {
  return Object.fromEntries(Object.entries(record).filter(([name]) => !name.includes('Password'))) as Partial<Fields>
}

type KeyRequest = KeyStoreAccess & Pick<NewKeyStoreRequest, 'validity'> & NameParts

async function createKey(request: KeyRequest): Promise<string> {
  const { buildKeyStorePath } = request
  const hasKeys = existsSync(buildKeyStorePath)
  if (hasKeys) {
    await checkPassword(request)
  } else {
    await mkdir(path.dirname(buildKeyStorePath), { recursive: true })
  }
  // keytool empties a keystore before it writes the keys again, which a full disk would turn into their loss.
  await replaceFile(buildKeyStorePath, async part => {
    if (hasKeys) {
      await copyFile(buildKeyStorePath, part)
    }
    await addKey(request, part)
    await flushFile(part) // without its key, an app can never be updated again
  })
  return buildKeyStorePath
}

async function addKey(request: KeyRequest, file: string): Promise<void> {
  const days = String(Number.parseInt(request.validity, 10) * 365)
  const args = ['-genkey', '-v', '-keystore', file, '-alias', request.buildKeyAlias]
  args.push('-storepass:env', STORE_PASSWORD, '-keypass:env', KEY_PASSWORD, '-dname', makeDistinguishedName(request))
  args.push('-keyalg', 'RSA', '-keysize', '2048', '-validity', days)
  // The other type knows no key password apart from the store's.
  args.push('-storetype', 'JKS')
  let output = ''
  try {
    await runKeytool(args, request, text => {
      output += text
    })
  } catch {
    throw new Error(findException(output)?.replace(file, request.buildKeyStorePath) ?? 'create keystore fail')
  }
  if (!existsSync(file)) {
    throw new Error('Can not create keystore.')
  }
}

async function runKeytool(args: string[], access: KeyStoreAccess, onOutput?: (text: string) => void): Promise<void> {
  const logExit = (code: unknown) => console.log(`cmd_path: ${Commands.keytoolPath}, process exit code ${code}`)
  const environment = { env: getPasswordEnvironment(access) }
  try {
    const handlers = { stdOutDataHandler: onOutput }
    await spawnProcess(Commands.keytoolPath, [IN_ENGLISH, ...args], handlers, environment, getBinaryEncoding())
    logExit(0)
  } catch (error) {
    logExit(error instanceof Error ? error.message : String(error).split(':').at(-1))
    throw error
  }
}

/** What follows the last exception that the output names. */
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

/** Without it "Acme, Inc." would end at the comma. After a doubled backslash keytool would lose the next part. */
const escapeNamePart = (text: string) =>
  text.replace(/[,+"\\<>;=]|^[# ]/g, sign => (sign === '\\' ? '\\5C' : `\\${sign}`))
