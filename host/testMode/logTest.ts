/** Logs in red, so that the run stands out from all else that the terminal shows. */
export function logTest(...values: unknown[]): void {
  console.error(`\u001b[31m[testmode] ${values.join(' ')}\u001b[0m`)
}
