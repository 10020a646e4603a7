import { afterEach, expect, test } from 'vitest'
import { IPC_MESSAGE_OPEN_GENERAL_DIALOG } from '../../share/constant/ipcMessages'
import { getDefaultPathFromElementType, openFileSelector } from './fileSelector'
import { provideHost } from './hostMessages'

let stop = () => {}
afterEach(() => stop())

test.each([
  [[], { files: [], state: 'noFile' }],
  [['/a/b.png'], { files: [{ name: 'b.png', path: '/a/b.png' }] }],
  [
    ['/a/b.png', '/a/text.png', '/a/c.png'],
    { files: ['b', 'c'].map(name => ({ name: `${name}.png`, path: `/a/${name}.png` })), state: 'invalidType' },
  ],
])('of the chosen files %o the right ones come back', (chosen, choice) => {
  stop = provideHost({
    [IPC_MESSAGE_OPEN_GENERAL_DIALOG]: (...request) => {
      expect(request).toEqual(['font', ['ttf', 'otf'], true, 'font'])
      return chosen
    },
    'util:are-files-of-kind': (_kind, files) => files.map(file => !file.includes('text')),
  })
  expect(openFileSelector('font', true, 'font')).toEqual(choice)
})

test('samples lie where their kind of element has them', () => {
  expect(['index', 'text'].map(type => getDefaultPathFromElementType(type as 'index'))).toEqual([
    'index',
    'workspacePath',
  ])
})
