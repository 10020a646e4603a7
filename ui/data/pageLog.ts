export const isPage = typeof window !== 'undefined'

const skip = () => {}

/** The log for notes that only the page takes: a command that runs without one prints its results to the same place. */
export const pageLog: Pick<Console, 'log' | 'info'> = isPage ? console : { log: skip, info: skip }
