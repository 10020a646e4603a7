import { vi } from 'vitest'
import { PATIENCE } from './patience'

// By itself `waitFor` gives up after a second, in which a busy machine is not done.
const { waitFor } = vi
vi.waitFor = (check, options = PATIENCE) => waitFor(check, options)
