// The text in which page and host exchange values. JSON lacks three things that the messages carry:
// bytes, typed arrays, and empty places in a list.
const KIND = '\u0000kind'
const ARRAYS = {
  Uint8Array,
  Uint8ClampedArray,
  Uint16Array,
  Int32Array,
  Uint32Array,
  Float32Array,
  Float64Array,
}

export function encode(value: unknown): string {
  return JSON.stringify(value, replaceSpecial)
}

export function decode(text: string): unknown {
  return text.includes('"\\u0000kind"') ? JSON.parse(text, reviveSpecial) : JSON.parse(text)
}

function replaceSpecial(this: Record<string, unknown>, key: string, item: unknown): unknown {
  // `item` has already been through toJSON, which turns a buffer into a list of numbers.
  const original = this[key]
  if (ArrayBuffer.isView(original)) {
    const kind = Object.entries(ARRAYS).find(([, type]) => original instanceof type)?.[0]
    const bytes = new Uint8Array(original.buffer, original.byteOffset, original.byteLength)
    return { [KIND]: kind, data: toBase64(bytes) }
  }
  return original === undefined && Array.isArray(this) ? { [KIND]: 'nothing' } : item
}

function reviveSpecial(_key: string, item: unknown): unknown {
  if (typeof item !== 'object' || item === null || !(KIND in item)) {
    return item
  }
  const { [KIND]: kind, data } = item as { [KIND]: string; data: string }
  if (kind === 'nothing') {
    return undefined
  }
  const type = ARRAYS[kind as keyof typeof ARRAYS]
  return type ? new type(fromBase64(data)) : item
}

/** Node's own conversion of bytes, which is much faster; the page has none. */
type NodeBytes = {
  from(data: ArrayBufferLike, offset: number, length: number): { toString(encoding: 'base64'): string }
  from(text: string, encoding: 'base64'): Uint8Array
}
const { Buffer, atob, btoa } = globalThis as unknown as {
  Buffer?: NodeBytes
  atob(text: string): string
  btoa(text: string): string
}

export function toBase64(bytes: Uint8Array): string {
  if (Buffer) {
    return Buffer.from(bytes.buffer, bytes.byteOffset, bytes.byteLength).toString('base64')
  }
  let text = ''
  // Too many arguments at once overflow the stack.
  for (let at = 0; at < bytes.length; at += 0x8000) {
    text += String.fromCharCode(...bytes.subarray(at, at + 0x8000))
  }
  return btoa(text)
}

function fromBase64(text: string): ArrayBuffer {
  // Node cuts small buffers from a shared piece of memory; the copy has its own.
  if (Buffer) {
    return new Uint8Array(Buffer.from(text, 'base64')).buffer
  }
  const raw = atob(text)
  const bytes = new Uint8Array(raw.length)
  for (let at = 0; at < raw.length; at++) {
    bytes[at] = raw.charCodeAt(at)
  }
  return bytes.buffer
}
