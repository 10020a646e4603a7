import { stat } from 'node:fs/promises'
import path from 'node:path'

/** Milliseconds that a disk may take to say that a folder is there. One that sleeps needs some seconds to start. */
const PATIENCE = 5000
/** Milliseconds between two looks at a disk on which something is at work. */
const INTERVAL = 1000

/** Milliseconds for which an answer counts. A list of projects asks about one folder hundreds of times. */
const FRESH = 500

/** The looks that no disk has answered yet. */
const looks = new Map<string, Promise<boolean>>()
/** When each folder has answered last. */
const answers = new Map<string, number>()

/**
 * False for a folder on a share that has gone away. Whatever asks such a disk waits for ever and holds one of the
 * threads that work with files, so all who want to know share one look, and later ones learn at once how it goes.
 */
export async function isAnswering(folder: string): Promise<boolean> {
  if (performance.now() - (answers.get(folder) ?? Number.NEGATIVE_INFINITY) < FRESH) {
    return true
  }
  const above = path.dirname(folder)
  if (above !== folder && !(await isAnswering(above))) {
    return false
  }
  const known = looks.get(folder)
  if (known) {
    return known
  }
  let timer: NodeJS.Timeout | undefined
  const answered = stat(folder).then(
    () => true,
    () => true, // a folder that is missing is an answer, too
  )
  const silent = new Promise<boolean>(resolve => {
    timer = setTimeout(() => {
      console.error(`${folder} does not answer`)
      resolve(false)
    }, PATIENCE)
  })
  const look = Promise.race([answered, silent])
  looks.set(folder, look)
  void answered.then(() => {
    clearTimeout(timer)
    looks.delete(folder)
    answers.set(folder, performance.now())
  })
  return look
}

/** Gives up what works on a disk that goes away meanwhile. The work itself hangs until the disk is back. */
export async function whileAnswering<Result>(folder: string, work: () => Promise<Result>): Promise<Result> {
  await expectAnswer(folder)
  let timer: NodeJS.Timeout | undefined
  const silence = new Promise<never>((_resolve, reject) => {
    timer = setInterval(() => void expectAnswer(folder).catch(reject), INTERVAL)
  })
  try {
    return await Promise.race([work(), silence])
  } finally {
    clearInterval(timer)
  }
}

/** Fails where the disk does not answer, instead of waiting for it. */
export async function expectAnswer(folder: string): Promise<void> {
  if (!(await isAnswering(folder))) {
    throw new Error(`NO_ANSWER: the disk of ${folder} does not answer`)
  }
}
