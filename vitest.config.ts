import { defineConfig } from 'vitest/config'
import { PATIENCE } from './scripts/patience'

export default defineConfig({
  test: {
    include: ['{share,host,ui,scripts}/**/*.test.{ts,tsx}'],
    // Long enough for a machine that does other work as well.
    testTimeout: 300_000,
    hookTimeout: 300_000,
    expect: { poll: { timeout: PATIENCE } },
    setupFiles: ['scripts/testPatience.ts'], // the same for vi.waitFor, which has no setting
    silent: 'passed-only', // what the host logs tells something only where a test has failed
  },
})
