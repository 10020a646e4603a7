import { type CipherGCM, createCipheriv, createDecipheriv, randomBytes, scrypt } from 'node:crypto'

// "OLZ1", salt, nonce, tag, then the ZIP under AES-256-GCM. Designers keep such files: this never changes.
const SIGNATURE = Buffer.from('OLZ1')
const SALT_LENGTH = 16
const NONCE_LENGTH = 12
const TAG_LENGTH = 16
export const TAG_POSITION = SIGNATURE.length + SALT_LENGTH + NONCE_LENGTH
const HEADER_LENGTH = TAG_POSITION + TAG_LENGTH

/** Bytes that are worked on in one go, so that the host answers other requests in between. */
const STEP = 1 << 20

/** Earlier versions have encrypted archives in a way that nobody knows any more. */
export const UNKNOWN_CIPHER = 'no archive that this version has encrypted'

/** The header has room for the tag, which is known when the last byte has gone through the cipher. */
export async function createArchiveCipher(password: string): Promise<{ header: Buffer; cipher: CipherGCM }> {
  const salt = randomBytes(SALT_LENGTH)
  const nonce = randomBytes(NONCE_LENGTH)
  const cipher = createCipheriv('aes-256-gcm', await deriveKey(password, salt), nonce)
  return { header: Buffer.concat([SIGNATURE, salt, nonce, Buffer.alloc(TAG_LENGTH)]), cipher }
}

/**
 * Fails for a wrong password. Where bytes have changed on the disk, the others are still right, and `isWhole` is false.
 * The bytes are decrypted in place.
 */
export async function decryptArchive(bytes: Buffer, password: string): Promise<{ content: Buffer; isWhole: boolean }> {
  if (bytes.length < HEADER_LENGTH || !bytes.subarray(0, SIGNATURE.length).equals(SIGNATURE)) {
    throw new Error(UNKNOWN_CIPHER)
  }
  const salt = bytes.subarray(SIGNATURE.length, SIGNATURE.length + SALT_LENGTH)
  const nonce = bytes.subarray(SIGNATURE.length + SALT_LENGTH, TAG_POSITION)
  const decipher = createDecipheriv('aes-256-gcm', await deriveKey(password, salt), nonce, {
    authTagLength: TAG_LENGTH,
  })
  decipher.setAuthTag(bytes.subarray(TAG_POSITION, HEADER_LENGTH))
  const content = bytes.subarray(HEADER_LENGTH)
  for (let position = 0; position < content.length; position += STEP) {
    decipher.update(content.subarray(position, position + STEP)).copy(content, position)
    await new Promise(setImmediate)
  }
  try {
    decipher.final()
    return { content, isWhole: true }
  } catch (error) {
    // The cipher can't tell damage from a wrong password, but only the right one brings a ZIP to light.
    if (isZip(content)) {
      return { content, isWhole: false }
    }
    throw error
  }
}

/** A ZIP has its own first bytes, and others where its last record begins. Either may be damaged. */
const isZip = (content: Buffer): boolean =>
  content.subarray(0, 4).equals(ZIP_START) || content.subarray(-22, -18).equals(ZIP_END)
const ZIP_START = Buffer.from('PK\x03\x04')
const ZIP_END = Buffer.from('PK\x05\x06')

function deriveKey(password: string, salt: Buffer): Promise<Buffer> {
  const options = { N: 32768, r: 8, p: 1, maxmem: 64 << 20 }
  return new Promise((resolve, reject) =>
    scrypt(password, salt, 32, options, (error, key) => (error ? reject(error) : resolve(key))),
  )
}
