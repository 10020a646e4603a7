// The development run: the page comes from its sources and loads anew on a change.
import { createServer, runnerImport } from 'vite'

globalThis.__DEV_DEPLOYMENT__ = true
const { module } = await runnerImport('./host/start.ts', { configFile: false, logLevel: 'error' })
await module.startApplication(async server => {
  const vite = await createServer({
    configFile: 'vite.config.ts',
    server: { middlewareMode: true, hmr: { server: server.http } },
  })
  server.fallback = (request, response) => vite.middlewares(request, response)
})
