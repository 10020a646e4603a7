import { readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { renameFile } from '../utils/renameFile'
import { getUserDataFolder } from '../utils/systemFolders'
import { createTurns } from '../utils/turns'

const getFile = () => path.join(getUserDataFolder(), 'keptState.json')
const inTurn = createTurns()

/** The page's preferences and lists, which its browser would lose in a crash. */
export const keepState = (text: string): Promise<void> =>
  inTurn(async () => {
    // What a crash leaves of it is overwritten by the next one.
    const part = `${getFile()}.part`
    await writeFile(part, text, { flush: true })
    await renameFile(part, getFile())
  })

/** Nothing before the first one, or where it can't be read. */
export const readKeptState = (): Promise<string | undefined> => readFile(getFile(), 'utf8').catch(() => undefined)
