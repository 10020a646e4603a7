import { once } from 'node:events'
import { createServer } from 'node:net'

/** The next port to try. Other processes begin elsewhere, and the system gives none of these to a connection. */
let next = 20_000 + 10 * (process.pid % 1000)

/** A port of this machine for a program that is still to start, or for one that comes back to it. */
export async function findFreePort(): Promise<number> {
  for (;;) {
    const port = next++
    const server = createServer().listen(port, '127.0.0.1')
    const isFree = await once(server, 'listening').then(
      () => true,
      () => false,
    )
    if (isFree) {
      server.close()
      await once(server, 'close')
      return port
    }
  }
}
