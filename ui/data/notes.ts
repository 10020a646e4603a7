export const isPage = typeof window !== 'undefined'

const skip = () => {}

/** The log, for what only the page has to tell: a command that runs without one prints its results there. */
export const notes: Pick<Console, 'log' | 'info'> = isPage ? console : { log: skip, info: skip }
