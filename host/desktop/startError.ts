/** What keeps the application from starting, said in one sentence to its user. */
export class StartError extends Error {}
