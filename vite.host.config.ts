import { defineConfig } from 'vite'

/** The host process. Its packages stay in node_modules, which lies beside it. */
export default defineConfig({
  define: { __DEV_DEPLOYMENT__: false },
  publicDir: false,
  build: {
    ssr: true,
    // The second one runs in a thread of its own.
    rolldownOptions: { input: ['host/main.ts', 'host/media/pixelThread.ts'] },
    outDir: 'dist/host',
    emptyOutDir: true,
    target: 'node20',
    sourcemap: true, // log lines name the place that wrote them
  },
})
