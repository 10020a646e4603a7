import { spawn } from 'node:child_process'
import { once } from 'node:events'

/** Starts a display that nobody sees. Gives its name, and the function that ends it. */
export async function startDisplay(): Promise<{ name: string; stop(): void }> {
  // The server picks a free display and tells its number.
  const server = spawn('Xvfb', ['-displayfd', '3', '-screen', '0', '1600x1200x24'], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  })
  const [number] = await once(server.stdio[3] as NodeJS.ReadableStream, 'data')
  return { name: `:${String(number).trim()}`, stop: () => void server.kill() }
}
