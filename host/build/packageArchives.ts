import { createWriteStream } from 'node:fs'
import type { PassThrough } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import { openPromise } from 'yauzl'
import { ZipFile } from 'yazl'

/**
 * Turns linked resources into the module of a bundle, whose manifest lies in a folder of its own. The entries flow
 * from one archive into the other one by one.
 */
export async function makeBaseModule(linkedPath: string, modulePath: string): Promise<void> {
  const linked = await openPromise(linkedPath, { autoClose: false })
  try {
    const module = new ZipFile()
    const output = module.outputStream as PassThrough
    const fail = (error: unknown) => void output.destroy(error as Error)
    module.on('error', fail)
    output.on('error', () => {}) // a failure can come before the pipeline, which then tells of it
    for await (const entry of linked.eachEntry()) {
      const { fileName, uncompressedSize: size } = entry
      const name = fileName === 'AndroidManifest.xml' ? `manifest/${fileName}` : fileName
      // The bundle is packed again anyway.
      module.addReadStreamLazy(name, { compress: false, size }, async done => {
        try {
          const content = await linked.openReadStreamPromise(entry)
          content.on('error', fail) // nobody else would hear of it, and the module would never end
          done(null, content)
        } catch (error) {
          fail(error)
        }
      })
    }
    module.end()
    await pipeline(output, createWriteStream(modulePath))
  } finally {
    linked.close()
  }
}

/** Unpacks one entry, wherever in the archive it lies, to the path. */
export async function extractEntry(archivePath: string, name: string, targetPath: string): Promise<void> {
  const archive = await openPromise(archivePath, { autoClose: false })
  try {
    for await (const entry of archive.eachEntry()) {
      if (entry.fileName.split('/').at(-1) !== name) {
        continue
      }
      await pipeline(await archive.openReadStreamPromise(entry), createWriteStream(targetPath))
      return
    }
    throw new Error(`There is no ${name} in ${archivePath}`)
  } finally {
    archive.close()
  }
}
