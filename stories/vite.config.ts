import { defineConfig, type Plugin } from 'vite'

/** Serves stored files as the host does. */
const storedFiles: Plugin = {
  name: 'stored-files',
  configureServer(server) {
    server.middlewares.use((request, _response, next) => {
      request.url = request.url?.replace(/^\/file\//, '/@fs/')
      next()
    })
  },
}

/** A page with every view alone, in the states that are hard to reach. */
export default defineConfig({
  root: 'stories',
  plugins: [storedFiles],
  define: { __DEV_DEPLOYMENT__: true },
  cacheDir: '../node_modules/.vite-stories',
  publicDir: '../ui/public',
  server: { port: 6100, fs: { allow: ['..'] } },
})
