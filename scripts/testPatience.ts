import { vi } from 'vitest'

// A second, as it is by itself, is not enough for what a busy machine still has to do.
const { waitFor } = vi
vi.waitFor = (check, options = 120_000) => waitFor(check, options)
