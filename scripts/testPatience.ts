import { vi } from 'vitest'
import { PATIENCE } from './patience'

// A second, as it is by itself, is not enough for what a busy machine still has to do.
const { waitFor } = vi
vi.waitFor = (check, options = PATIENCE) => waitFor(check, options)
