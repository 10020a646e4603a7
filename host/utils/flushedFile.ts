import { type FileHandle, open } from 'node:fs/promises'

/** Writes a whole file and waits until it has reached the disk. */
export async function writeFlushed(
  steps: { open: typeof open },
  file: string,
  flags: 'w' | 'wx',
  write: (handle: FileHandle) => Promise<void>,
): Promise<void> {
  const handle = await steps.open(file, flags)
  try {
    await write(handle)
    await handle.sync()
  } finally {
    await handle.close()
  }
}

/** Waits until a file that another program has written has reached the disk. */
export async function flushFile(file: string): Promise<void> {
  const handle = await open(file, 'r+')
  await handle.sync().finally(() => handle.close())
}

/** After a power cut a folder may else have the names that it had before. Windows opens no folder, and needs none. */
export async function flushFolder(folder: string): Promise<void> {
  try {
    const handle = await open(folder)
    await handle.sync().finally(() => handle.close())
  } catch {}
}

/** Appends a file step by step, so that a large one neither fills the memory nor holds up the host. */
export async function appendContent(
  handle: FileHandle,
  file: string,
  change = (part: Buffer): Buffer => part,
): Promise<void> {
  const source = await open(file)
  const buffer = Buffer.allocUnsafe(1 << 20)
  try {
    for (;;) {
      const { bytesRead } = await source.read(buffer, 0, buffer.length, null)
      if (bytesRead === 0) {
        return
      }
      await handle.appendFile(change(buffer.subarray(0, bytesRead)))
    }
  } finally {
    await source.close()
  }
}
