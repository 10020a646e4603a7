import { setTimeout as wait } from 'node:timers/promises'

const PATIENCE = 1000
const STEP = 50

/** A thread that waits for a share which has gone away never comes back, and the ordinary exit would wait for it. */
const isWaitingForDisk = () => process.getActiveResourcesInfo().includes('FSReqPromise')

export async function endProcess(): Promise<void> {
  for (let waited = 0; waited < PATIENCE && isWaitingForDisk(); waited += STEP) {
    await wait(STEP)
  }
  if (isWaitingForDisk()) {
    process.emit('exit', 0)
    process.kill(process.pid, 'SIGKILL')
  }
  process.exit()
}
