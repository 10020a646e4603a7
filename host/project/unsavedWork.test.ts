import { existsSync } from 'node:fs'
import { copyFile, mkdir, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { ProjectData } from '../data/projectData'
import { getUserDataFolder } from '../utils/systemFolders'
import { getProjectFileType } from './archiveFormat'
import { getEntriesOfProject } from './archiveReader'
import { loadProjectFromWorkspace } from './openProject'
import { createProjectFolders, writeProjectFiles } from './projectFixture'
import { getTempProjectPath } from './projectPaths'
import { getFingerprintFile } from './savedDocument'
import { saveProject, saveToTempAsJson } from './saveProject'
import { deleteTemporaryRoot, getPlaceFile, nameProject } from './temporaryProject'
import { forgetKeptWork, getKeptWork, keepChanges, keepUnsavedWork, setBehind } from './unsavedWork'

let folders: Awaited<ReturnType<typeof createProjectFolders>>
beforeEach(async () => {
  folders = await createProjectFolders()
})
afterEach(() => folders.remove())

/** Saves a project, changes it, and forgets everything that a crash of the process takes away. */
async function editAndCrash(password: string, change: string): Promise<void> {
  await nameProject('Tide', false)
  await saveToTempAsJson('"saved"')
  await saveProject(password)
  await saveToTempAsJson(change)
  ProjectData.setProjectName('')
  ProjectData.setRandomProjectName('')
  await keepUnsavedWork()
}

test('what was not saved before a crash stands beside the project, once', async () => {
  const { workspace } = folders
  await editAndCrash('', '"saved"')
  expect(await readdir(workspace)).toEqual(['Tide.olz'])
  await editAndCrash('', '"edited"')
  await keepUnsavedWork()
  await editAndCrash('', '"edited again"')
  expect(await readdir(workspace)).toEqual(['Tide.olz', 'Tide_Unsaved.olz', 'Tide_Unsaved2.olz'])
  // Each kept file is told until the designer has read of it.
  const files = ['Tide_Unsaved.olz', 'Tide_Unsaved2.olz'].map(name => path.join(workspace, name))
  expect([await getKeptWork(), await getKeptWork()]).toEqual(Array(2).fill({ files, waiting: [], cutShort: [] }))
  await forgetKeptWork(files.slice(0, 1))
  expect((await getKeptWork()).files).toEqual(files.slice(1))
  const read = (projectName: string) => getEntriesOfProject({ dirPath: workspace, projectName }, ['PROJECT_JSON'])
  expect([await read('Tide'), await read('Tide_Unsaved')]).toEqual([
    { PROJECT_JSON: '"saved"' },
    { PROJECT_JSON: '"edited"' },
  ])
})

test('the designer is told once of a change that was still in the page alone', async () => {
  await nameProject('Tide', false)
  setBehind(true)
  await keepUnsavedWork()
  await keepUnsavedWork()
  expect(await getKeptWork()).toEqual({ files: [], waiting: [], cutShort: ['Tide'] })
  await forgetKeptWork(['Tide'])
  expect((await getKeptWork()).cutShort).toEqual([])
})

test('kept work has its pictures, although somebody has cleared them away', async () => {
  const picture = 'res/drawable-nodpi/olz_moon.png'
  await nameProject('Tide', false)
  await writeProjectFiles({ [picture]: 'the moon' })
  await saveToTempAsJson(`["file://${picture}"]`)
  await saveProject('')
  await rm(path.join(getTempProjectPath(), 'res'), { recursive: true })
  await saveToTempAsJson(`["file://${picture}", "edited"]`)
  await keepUnsavedWork()
  await nameProject('Next', false)
  expect(await loadProjectFromWorkspace({ dirPath: folders.workspace, projectName: 'Tide_Unsaved' })).toContain(
    'edited',
  )
  expect(await readFile(path.join(getTempProjectPath(), picture), 'utf8')).toBe('the moon')
})

test('kept work is told also where nothing can be noted', async () => {
  await mkdir(path.join(getUserDataFolder(), 'unsaved.txt'), { recursive: true }) // in which nothing can be written
  await editAndCrash('', '"edited"')
  const files = [path.join(folders.workspace, 'Tide_Unsaved.olz')]
  expect(await getKeptWork()).toEqual({ files, waiting: [], cutShort: [] })
  await expect(forgetKeptWork(files)).rejects.toThrow('EISDIR')
  expect((await getKeptWork()).files).toEqual([])
})

test('a protected project leaves no open copy in the workspace, and a lost folder loses no work', async () => {
  const ownFolder = path.join(getUserDataFolder(), 'unsaved')
  await editAndCrash('secret', '"saved"')
  await nameProject('Tide', false)
  await loadProjectFromWorkspace(undefined, 'secret')
  await saveToTempAsJson('"saved"')
  await keepUnsavedWork()
  expect(existsSync(ownFolder)).toBe(false)
  await editAndCrash('secret', '"edited"')
  expect(await readdir(folders.workspace)).toEqual(['Tide.olz'])
  // A protected project stays away also when another program has deleted its file.
  await nameProject('Tide', false)
  await loadProjectFromWorkspace(undefined, 'secret')
  await rm(path.join(folders.workspace, 'Tide.olz'))
  await saveToTempAsJson('"edited"')
  await keepUnsavedWork()
  expect(await readdir(folders.workspace)).toEqual([])
  // No folder can be made below a file.
  await writeFile(path.join(folders.workspace, 'file'), '')
  ProjectData.setSaveLocation(path.join(folders.workspace, 'file', 'gone'))
  await editAndCrash('', '"edited"')
  expect(await readdir(ownFolder)).toEqual(['Tide_Unsaved.olz', 'Tide_Unsaved2.olz', 'Tide_Unsaved3.olz'])
})

test('changes of a project that takes none lie beside it, or else in the workspace, locked as it is', async () => {
  const { workspace } = folders
  const other = path.join(workspace, 'other')
  await mkdir(other)
  for (const folder of [other, path.join(workspace, 'Tide.olz')]) {
    await writeFile(path.join(workspace, 'Tide.olz'), '') // no folder can be made below it
    ProjectData.setSaveLocation(folder)
    await nameProject('Tide', false)
    await saveToTempAsJson('"edited"')
    const file = path.join(folder === other ? other : workspace, 'Tide_Unsaved.olz')
    expect([await keepChanges('moon'), await getProjectFileType(file)]).toEqual([file, 'encrypt'])
    // A crash can come before the designer has read where the work is.
    await keepUnsavedWork()
    expect((await getKeptWork()).files).toEqual([file])
    await forgetKeptWork([file])
  }
})

test('a changed sample leaves no copy among the samples, which an update clears', async () => {
  const samples = path.join(folders.workspace, 'olz_samples')
  await mkdir(samples)
  ProjectData.setSaveLocation(samples)
  await editAndCrash('', '"edited"')
  expect(await readdir(samples)).toEqual(['Tide.olz'])
  expect((await getKeptWork()).files).toEqual([path.join(getUserDataFolder(), 'unsaved', 'Tide_Unsaved.olz')])
})

test.each(['', 'null', '{"dirPath":"faces","projectName":"Tide"}', '{"dirPath":"/","projectName":"../Tide"}'])(
  'work is kept also where the note of its place is "%s"',
  async note => {
    await nameProject('Tide', false)
    await saveToTempAsJson('"edited"')
    await writeFile(getPlaceFile(getTempProjectPath()), note)
    await keepUnsavedWork()
    const file = path.join(getUserDataFolder(), 'unsaved', 'Project_Unsaved.olz')
    expect((await getKeptWork()).files).toEqual([file])
  },
)

test('what the archive itself holds tells whether the work is saved', async () => {
  const { workspace } = folders
  await nameProject('Tide', false)
  await saveToTempAsJson('"saved"')
  await saveProject('')
  await rm(getFingerprintFile(getTempProjectPath())) // the crash came before it was written
  await keepUnsavedWork()
  expect(await readdir(workspace)).toEqual(['Tide.olz'])

  await saveToTempAsJson('"saved"')
  await saveProject('', workspace, 'Other')
  await saveToTempAsJson('"mine"')
  await saveProject('')
  await copyFile(path.join(workspace, 'Other.olz'), path.join(workspace, 'Tide.olz')) // by another program
  await keepUnsavedWork()
  expect(await readdir(workspace)).toEqual(['Other.olz', 'Tide.olz', 'Tide_Unsaved.olz'])
})

test('work that finds no place at all waits for a start that has one', async () => {
  const { workspace } = folders
  const ownFolder = path.join(getUserDataFolder(), 'unsaved')
  await mkdir(getUserDataFolder(), { recursive: true })
  for (const file of [ownFolder, path.join(workspace, 'file')]) {
    await writeFile(file, '') // in which nothing can be kept
  }
  ProjectData.setSaveLocation(path.join(workspace, 'file'))
  await editAndCrash('', '"edited"')
  await nameProject('Tide', false)
  await deleteTemporaryRoot(false)
  const { files, waiting } = await getKeptWork()
  expect([files, await readFile(path.join(waiting[0] ?? '', 'tansyrel.json'), 'utf8')]).toEqual([[], '"edited"'])
  await rm(ownFolder)
  await keepUnsavedWork()
  expect(await getKeptWork()).toEqual({ files: [path.join(ownFolder, 'Tide_Unsaved.olz')], waiting: [], cutShort: [] })
  await saveToTempAsJson('"given up"') // by a designer who has been asked
  await deleteTemporaryRoot(true)
  expect(existsSync(ProjectData.getProjectTempPath())).toBe(false)
})

test('work that a start could not read is there for the next one', async () => {
  await nameProject('Tide', false)
  await saveToTempAsJson('"edited"')
  const document = path.join(getTempProjectPath(), 'tansyrel.json')
  // A disk that fails has not even listed the folder.
  ProjectData.setRandomProjectName('')
  await nameProject('Next', false)
  await deleteTemporaryRoot(true)
  await rm(document)
  await mkdir(document) // which can't be read as a file
  await keepUnsavedWork()
  const [folder = ''] = (await getKeptWork()).waiting
  await rm(path.join(folder, 'tansyrel.json'), { recursive: true })
  await writeFile(path.join(folder, 'tansyrel.json'), '"edited"')
  await keepUnsavedWork()
  expect(await getKeptWork()).toEqual({
    files: [path.join(folders.workspace, 'Tide_Unsaved.olz')],
    waiting: [],
    cutShort: [],
  })
})

test('the longest name leaves room for that of the copy', async () => {
  await nameProject('물'.repeat(83), false)
  await saveToTempAsJson('"edited"')
  await keepUnsavedWork()
  expect(await readdir(folders.workspace)).toEqual([`${'물'.repeat(75)}_Unsaved.olz`])
})

test('the next project waits until the work of a crashed page is kept', async () => {
  await nameProject('Tide', false)
  await Promise.all([saveToTempAsJson('"edited"'), keepUnsavedWork(), nameProject('Next', false)])
  expect(await readdir(folders.workspace)).toEqual(['Tide_Unsaved.olz'])
})
