/** Milliseconds in which a busy machine shows what a test waits for. */
export const PATIENCE = 20_000
/** The same for what has to be built first, such as a package, or a page of the development server. */
export const BUILD_PATIENCE = 120_000
