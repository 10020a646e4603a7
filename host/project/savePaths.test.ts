import { mkdir, mkdtemp, readdir, rm, writeFile } from 'node:fs/promises'
import os from 'node:os'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { ProjectData } from '../data/projectData'
import { setApplicationPath } from './projectPaths'
import { isAbsolutePath, isSavePathValid, tryToWrite } from './savePaths'

test.each([
  ['/home/me/faces', '/', true],
  ['/home/me/faces/', '/', true],
  ['/', '/', true],
  ['home/me', '/', false],
  ['/home/../me', '/', false],
  ['/home//me', '/', false],
  ['/home/a:b', '/', false],
  ['/home\\me', '/', false],
  ['', '/', false],
  ['C:\\faces', '\\', true],
  ['C:\\faces\\D:', '\\', false],
  ['C:\\a/b', '\\', false],
  ['C:\\what?', '\\', false],
  ['\\\\server\\faces', '\\', false],
])('%s with %s is absolute and clean: %s', (file, separator, result) => {
  expect(isAbsolutePath(file, separator)).toBe(result)
})

test('where the application was started is no place for a project or package that names none', async () => {
  await expect(tryToWrite('')).rejects.toThrow('"" is not a whole path')
})

test('letters beyond ASCII are refused, but not those of the home folder', async () => {
  const root = await mkdtemp(path.join(os.tmpdir(), 'paths-'))
  vi.stubEnv('HOME', path.join(root, 'Jörg'))
  vi.stubEnv('USERPROFILE', path.join(root, 'Jörg'))
  await mkdir(path.join(root, 'Jörg', 'faces'), { recursive: true })
  await mkdir(path.join(root, 'Jörgen'))
  const names = ['Jörg', 'Jörg/Olzara', 'Jörg/faces/wörk', 'Jörgen', 'Jörgen/faces', 'wörk']
  const answers = await Promise.all(names.map(name => isSavePathValid(path.join(root, name))))
  expect(names.filter((_, at) => answers[at])).toEqual(['Jörg', 'Jörg/Olzara'])
  vi.unstubAllEnvs()
  await rm(root, { recursive: true })
})

test('projects may lie beside the installation, but not in it, nor where the tools would stumble', async () => {
  const root = await mkdtemp(path.join(os.tmpdir(), 'paths-'))
  await mkdir(path.join(root, 'app'))
  setApplicationPath(path.join(root, 'app'))
  await writeFile(path.join(root, 'file'), '')
  const names = ['faces', 'app-faces', 'app', 'app/faces', 'missing/faces', 'wörk', 'a&b', 'faces.', 'file']
  const valid = []
  for (const name of names) {
    if (await isSavePathValid(path.join(root, name))) {
      valid.push(name)
    }
  }
  expect(valid).toEqual(['faces', 'app-faces'])
  expect(await readdir(root)).toEqual(['app', 'file'])
  await rm(root, { recursive: true })
})

test('where the application lies in the folder of its name, another one is proposed for projects', async () => {
  const home = await mkdtemp(path.join(os.tmpdir(), 'paths-'))
  vi.stubEnv('HOME', home)
  vi.stubEnv('USERPROFILE', home)
  const installation = ProjectData.getInitialWorkspacePath()
  await mkdir(installation)
  await writeFile(path.join(installation, 'package.json'), '')
  setApplicationPath(installation)
  const proposed = ProjectData.getInitialWorkspacePath()
  expect([path.dirname(proposed), await isSavePathValid(proposed)]).toEqual([home, true])
  vi.unstubAllEnvs()
  await rm(home, { recursive: true })
})
