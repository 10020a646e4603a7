/** The public-domain 53-bit text hash of that name. Stored names and fingerprints are made of it: it never changes. */
export function cyrb53(text: string, seed = 0): number {
  let x = 0xdeadbeef ^ seed
  let y = 0x41c6ce57 ^ seed
  for (let index = 0; index < text.length; index++) {
    const unit = text.charCodeAt(index)
    x = Math.imul(x ^ unit, 2654435761)
    y = Math.imul(y ^ unit, 1597334677)
  }
  x = Math.imul(x ^ (x >>> 16), 2246822507) ^ Math.imul(y ^ (y >>> 13), 3266489909)
  y = Math.imul(y ^ (y >>> 16), 2246822507) ^ Math.imul(x ^ (x >>> 13), 3266489909)
  return 4294967296 * (y & 2097151) + (x >>> 0)
}

export const cyrb53Hash = (text: string) => cyrb53(text)
