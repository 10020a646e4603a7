import { defineConfig } from 'vite'

/** The host process. Its packages stay in node_modules, which lies beside it. */
export default defineConfig({
  define: { __DEV_DEPLOYMENT__: false },
  publicDir: false,
  build: {
    ssr: 'host/main.ts',
    outDir: 'dist/host',
    emptyOutDir: true,
    target: 'node20',
    sourcemap: true, // log lines name the place that wrote them
  },
})
