import { existsSync } from 'node:fs'
import { mkdir, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { ProjectData } from '../data/projectData'
import { getUserDataFolder } from '../desktop/systemFolders'
import { getEntriesOfProject } from './archiveReader'
import { loadProjectFromWorkspace } from './openProject'
import { createProjectFolders } from './projectFixture'
import { getTempProjectPath } from './projectPaths'
import { saveProject, saveToTempAsJson } from './saveProject'
import { deleteTemporaryRoot, getPlaceFile, nameProject } from './temporaryProject'
import { keepUnsavedWork, takeKeptWork } from './unsavedWork'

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
  // Each is told once.
  const files = ['Tide_Unsaved.olz', 'Tide_Unsaved2.olz'].map(name => path.join(workspace, name))
  expect([await takeKeptWork(), await takeKeptWork()]).toEqual([files, []])
  const read = (projectName: string) => getEntriesOfProject({ dirPath: workspace, projectName }, ['PROJECT_JSON'])
  expect([await read('Tide'), await read('Tide_Unsaved')]).toEqual([
    { PROJECT_JSON: '"saved"' },
    { PROJECT_JSON: '"edited"' },
  ])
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
  // No folder can be made below a file.
  ProjectData.setSaveLocation(path.join(folders.workspace, 'Tide.olz', 'gone'))
  await editAndCrash('', '"edited"')
  expect(await readdir(ownFolder)).toEqual(['Tide_Unsaved.olz', 'Tide_Unsaved2.olz'])
})

test('a changed sample leaves no copy among the samples, which an update clears', async () => {
  const samples = path.join(folders.workspace, 'olz_samples')
  await mkdir(samples)
  ProjectData.setSaveLocation(samples)
  await editAndCrash('', '"edited"')
  expect(await readdir(samples)).toEqual(['Tide.olz'])
  expect(await takeKeptWork()).toEqual([path.join(getUserDataFolder(), 'unsaved', 'Tide_Unsaved.olz')])
})

test('work that cannot be packed is moved out of the way of the next run', async () => {
  await nameProject('Tide', false)
  await saveToTempAsJson('"edited"')
  await writeFile(getPlaceFile(getTempProjectPath()), '') // the crash came while it was written
  await keepUnsavedWork()
  const ownFolder = path.join(getUserDataFolder(), 'unsaved')
  const [name = ''] = await readdir(ownFolder)
  expect(await readFile(path.join(ownFolder, name, 'tansyrel.json'), 'utf8')).toBe('"edited"')
  expect(await takeKeptWork()).toEqual([path.join(ownFolder, name)])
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
  await deleteTemporaryRoot()
  expect(await takeKeptWork()).toEqual([])
  await rm(ownFolder)
  await keepUnsavedWork()
  expect(await takeKeptWork()).toEqual([path.join(ownFolder, 'Tide_Unsaved.olz')])
  await saveToTempAsJson('"given up"') // by a designer who has been asked
  await deleteTemporaryRoot()
  expect(existsSync(ProjectData.getProjectTempPath())).toBe(false)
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
