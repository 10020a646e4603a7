import { readFileSync } from 'node:fs'

/** The port of the bridge's server unless the environment names another. */
export const COMMON_PORT = 5037
/** Each user's own port is this and the user's number. The system gives none of these to a connection. */
const OWN_PORTS = 15_037
const MOST_USERS = 10_000

const TABLES = ['/proc/net/tcp', '/proc/net/tcp6']
const LISTENING = '0A'

/**
 * The first user of a machine whose bridge runs would share it with all others, and with it the connected watches and
 * what is sent to them. So the next one gets a bridge of its own. That of root is for everybody: it is started by those
 * who have no right to use a device on a cable.
 */
export function chooseBridgePort(user = process.getuid?.(), readTable = readSystemTable): number {
  if (user === undefined) {
    return COMMON_PORT
  }
  const owners = TABLES.flatMap(file => findListeners(readTable(file), COMMON_PORT))
  const isForeign = owners.some(owner => owner !== 0 && owner !== user)
  return isForeign ? OWN_PORTS + (user % MOST_USERS) : COMMON_PORT
}

/** The numbers of the users whose programs listen at a port. */
function findListeners(table: string, port: number): number[] {
  const lines = table.split('\n').map(line => line.trim().split(/\s+/))
  const isListening = ([, address = '', , state]: string[]) =>
    state === LISTENING && Number.parseInt(address.split(':')[1] ?? '', 16) === port
  return lines.filter(isListening).map(line => Number(line[7]))
}

function readSystemTable(file: string): string {
  try {
    return readFileSync(file, 'utf8')
  } catch {
    return '' // only Linux has it
  }
}
