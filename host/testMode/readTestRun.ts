import { existsSync, statSync } from 'node:fs'
import { readdir, stat } from 'node:fs/promises'
import path from 'node:path'
import { getError } from '../../share/util/errors'
import { foldLetters } from '../../share/util/text'
import type { TestProject, TestRun } from '../data/testRun'
import type { Launch } from '../desktop/instanceLock'
import { StartError } from '../desktop/startError'
import { isEncrypted, isProjectFile } from '../project/archiveFormat'
import { takeFreeName } from '../utils/freeName'
import { logTest } from './logTest'

/**
 * Reads the run without a designer that the command line asks for: "--test --olz=PATH --out=FOLDER", and "--build" for
 * packages as well. Nothing comes back for an ordinary start, nor when there are no projects.
 */
export async function readTestRun(launch: Launch): Promise<TestRun | undefined> {
  if (getSwitch(launch, 'test') === undefined) {
    return undefined
  }
  const source = getPath(launch, 'olz')
  const outputFolder = getPath(launch, 'out')
  if (!existsSync(source) || !statSync(outputFolder, { throwIfNoEntry: false })?.isDirectory()) {
    logTest('terminate Test Mode')
    throw new StartError('--olz has to name a project or a folder, and --out a folder.')
  }
  const projects = nameOutputs(await findTestProjects(source))
  const withBuild = getSwitch(launch, 'build') !== undefined
  logTest('projects:', projects.length, 'build:', withBuild)
  return projects.length > 0 ? { projects, outputFolder, withBuild } : undefined
}

function getPath(launch: Launch, name: string): string {
  const value = getSwitch(launch, name)
  logTest(`${name}:`, value)
  return value ? path.resolve(launch.folder, value) : ''
}

/** The text after "--NAME=", empty for a bare "--NAME". */
function getSwitch({ argv }: Launch, name: string): string | undefined {
  const found = argv.find(argument => argument === `--${name}` || argument.startsWith(`--${name}=`))
  return found?.slice(`--${name}=`.length)
}

async function findTestProjects(source: string): Promise<string[]> {
  if (!(await stat(source)).isDirectory()) {
    return (await isPlainProject(source)) ? [source] : []
  }
  const found: string[] = []
  await searchFolder(source, found).catch(error => logTest(getError(error)))
  return found
}

async function searchFolder(folder: string, found: string[]): Promise<void> {
  for (const entry of await readdir(folder, { withFileTypes: true })) {
    const file = path.join(folder, entry.name)
    if (entry.isDirectory()) {
      await searchFolder(file, found)
    } else if (await isPlainProject(file)) {
      found.push(file)
    }
  }
}

/** Nobody is there to type a password. */
const isPlainProject = async (file: string) => (await isProjectFile(file)) && !(await isEncrypted(file))

/** Projects of one name lie in different folders, but their results don't. */
function nameOutputs(files: readonly string[]): TestProject[] {
  const getName = (file: string) => path.parse(file).name
  // The first one keeps its name, also against a number that makes another name the same.
  const firsts = new Map(files.toReversed().map(file => [foldLetters(getName(file)), file]))
  const taken = new Set(firsts.keys())
  return files.map(file => {
    const name = getName(file)
    if (firsts.get(foldLetters(name)) === file) {
      return { file, outputName: name }
    }
    const outputName = takeFreeName(name, taken)
    logTest(`the results of ${file} are named ${outputName}`)
    return { file, outputName }
  })
}
