import { defineConfig } from 'vitest/config'

export default defineConfig({
  test: {
    include: ['{share,host,ui,scripts}/**/*.test.{ts,tsx}'],
    testTimeout: 20_000,
  },
})
