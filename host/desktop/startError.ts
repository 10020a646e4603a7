/** The reason why the application can't start, said in one sentence to its user. */
export class StartError extends Error {}
