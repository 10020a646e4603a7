import { defineConfig } from 'vitest/config'

export default defineConfig({
  test: {
    include: ['{share,host,ui,scripts}/**/*.test.{ts,tsx}'],
    testTimeout: 20_000,
    silent: 'passed-only', // what the host logs tells something only where a test has failed
  },
})
