import { log } from '../../share/util/log'

/** In red, so that the run stands out from all else that the terminal shows. */
export function logTest(...values: unknown[]): void {
  log.error(`\u001b[31m[testmode] ${values.join(' ')}\u001b[0m`)
}
