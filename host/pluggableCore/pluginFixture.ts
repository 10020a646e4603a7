/*
 * Builds packages and containers in memory for the tests. makeArchive writes the tar blocks
 * itself, so that climbing names and links get in unchanged; makePackage fills and compresses such
 * an archive, and makeContainer puts it beside its signature.
 */
import { type KeyObject, sign } from 'node:crypto'
import { gzipSync } from 'node:zlib'
import { Header, type HeaderData } from 'tar'

type Entry = { content?: string | Uint8Array } & HeaderData

/** An archive of just these entries, as no careful program would write them. */
export function makeArchive(entries: Record<string, string | Uint8Array | Entry>): Buffer {
  const parts = Object.entries(entries).map(([path, given]) => {
    const entry = typeof given === 'string' || given instanceof Uint8Array ? { content: given } : given
    const content = Buffer.from(entry.content ?? '')
    const header = Buffer.alloc(512)
    new Header({ path, type: 'File', mode: 0o644, size: content.length, ...entry }).encode(header)
    // Content fills whole blocks of 512 bytes: 700 bytes get 324 zeros behind them, 1024 get none.
    return Buffer.concat([header, content, Buffer.alloc(-content.length & 511)])
  })
  // Two empty blocks end a tar archive.
  return Buffer.concat([...parts, Buffer.alloc(1024)])
}

const FACES = { name: 'faces', version: '1.0.0', main: 'main.js', apiVersion: 2, activationPoints: ['init'] }

/** @param files in place of those that every plug-in has */
export function makePackage(manifest: object = {}, files: Parameters<typeof makeArchive>[0] = {}): Buffer {
  // JSON.stringify leaves out what is undefined, so a test removes a field of the manifest by
  // giving it as undefined.
  const archive = makeArchive({
    'package/package.json': JSON.stringify({ ...FACES, ...manifest }),
    'package/TermsOfService.txt': 'Use it well.',
    'package/main.js': 'export const init = () => {}',
    ...files,
  })
  return gzipSync(archive)
}

export const makeContainer = (plugin: Buffer, key: KeyObject): Buffer =>
  makeArchive({ 'any.olzplugin': plugin, 'any.olzplugin.sig': sign('sha256', plugin, key) })
