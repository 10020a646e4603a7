import path from 'node:path'
import { getUserDataFolder } from '../utils/systemFolders'
import { readTextFile, writeTextFile } from '../utils/textFile'

const getFile = () => path.join(getUserDataFolder(), 'keptState.json')

/** The page's preferences and lists, which its browser would lose in a crash. */
export const keepState = (text: string): Promise<void> => writeTextFile(getFile(), text)

/** Nothing where the file can't be read. */
export const readKeptState = (): Promise<string | undefined> => readTextFile(getFile()).catch(() => undefined)
