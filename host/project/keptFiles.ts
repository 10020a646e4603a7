import { mkdir, rm } from 'node:fs/promises'
import path from 'node:path'
import { printError } from '../../share/util/errors'
import { getUserDataFolder } from '../utils/systemFolders'
import { readTextFile, writeTextFile } from '../utils/textFile'

/** The files of unsaved work that the designer has not been told about yet, and the projects cut short, a line each. */
const getList = () => path.join(getUserDataFolder(), 'unsaved.txt')
/** The lines of this run that are still to be noted there, because the disk was full for example. */
let unnoted: string[] = []

export async function noteKeptFile(file: string): Promise<void> {
  console.error(`What was not saved is now in ${file}`)
  await noteLine(file)
}

export async function noteCutShort(projectName: string): Promise<void> {
  console.error(`The last change of ${projectName} is lost`)
  await noteLine(projectName)
}

async function noteLine(line: string): Promise<void> {
  unnoted.push(line)
  await writeUnnoted()
}

export async function listKeptFiles(): Promise<string[]> {
  await writeUnnoted()
  const noted = await readList().catch((error): string[] => {
    printError(error) // the next start tells of them
    return []
  })
  return [...noted, ...unnoted]
}

export async function forgetKeptFiles(files: readonly string[]): Promise<void> {
  unnoted = unnoted.filter(file => !files.includes(file))
  await writeList((await readList()).filter(file => !files.includes(file)))
}

async function writeUnnoted(): Promise<void> {
  if (unnoted.length === 0) {
    return
  }
  try {
    await writeList([...(await readList()), ...unnoted])
    unnoted = []
  } catch (error) {
    printError(error)
  }
}

const readList = async () => (await readTextFile(getList())).split('\n').filter(Boolean)

async function writeList(files: readonly string[]): Promise<void> {
  if (files.length === 0) {
    return rm(getList(), { force: true })
  }
  await mkdir(getUserDataFolder(), { recursive: true })
  await writeTextFile(getList(), files.map(file => `${file}\n`).join(''))
}
