import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import * as channel from '../../../share/constant/ipcMessages'
import { startTestApp, type TestApp } from '../../flow/testApp'
import { renameEntry } from './projectActions'

const rename = vi.fn()
let app: TestApp
beforeEach(() => {
  rename.mockClear()
  app = startTestApp({
    [channel.IPC_MESSAGE_CHECK_PROJECT_DUPLICATION]: (_folder, name, oldName) => name === 'Taken' && oldName === 'Face',
    [channel.IPC_MESSAGE_RENAME_PROJECT]: rename,
  })
})
afterEach(() => app.stop())

test.each([
  ['Dawn ', '', ['Dawn']],
  ['Taken', 'Same name project exists already. Do you want to overwrite it?', []],
  ['a.b', 'The file name contains invalid characters. Please enter different file name', []],
  ['x'.repeat(121), 'The project name is too long. It should be less than 120 characters.', []],
  [' ', '', []],
])('the new name "%s" is answered with "%s"', (text, answer, names) => {
  renameEntry(app.store, { projectName: 'Face', projectDir: '/faces', isEncrypted: false }, text)
  const { duplicateMsgDialogVisibility, warningMsgDialogVisibility } = app.store.getState().projects
  const [said] = `${duplicateMsgDialogVisibility.content}${warningMsgDialogVisibility.content}`.split('\n')
  expect([said, rename.mock.calls.map(([, newName]) => newName)]).toEqual([answer, names])
})
