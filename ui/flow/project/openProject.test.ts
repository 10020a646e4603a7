import { expect, test } from 'vitest'
import { IPC_MESSAGE_CHECK_COMPATIBILITY, IPC_MESSAGE_OPEN_PROJECT } from '../../../share/constant/ipcMessages'
import { openProject, openProjectDirectly } from '../../store/projects'
import { startTestApp } from '../testApp'

test.each([
  ['INVALID_PROJECT', undefined, 'Invalid project file.'],
  [
    'EACCES',
    'EIO',
    'The project could not be opened. Its folder does not allow it, or another program holds the file.',
  ],
  [
    { projectName: 'Moon', projectDir: '/faces', isEncrypted: false },
    'NO_ANSWER',
    'The project could not be opened. Its disk or network share can not be reached.',
  ],
])('of a project that is chosen as %o and read as %s the designer learns: %s', async (chosen, read, message) => {
  const app = startTestApp({ [IPC_MESSAGE_OPEN_PROJECT]: () => chosen, [IPC_MESSAGE_CHECK_COMPATIBILITY]: () => read })
  app.store.dispatch(openProject())
  await app.until(({ editor }) => editor.errDialogInfo.content === message)
  app.stop()
})

test('a name that no project can have is told with its file', async () => {
  const file = '/faces/Moon 1.2.olz'
  const app = startTestApp({ [IPC_MESSAGE_OPEN_PROJECT]: () => 'INVALID_NAME', 'project:misnamed-file': () => file })
  app.store.dispatch(openProject())
  await app.until(({ editor }) => editor.errDialogInfo.content.endsWith(file))
  app.stop()
})

test.each([
  ['nothing', async () => undefined],
  ['a word', async () => 'INVALID_NAME' as const],
  ['a protected project', async () => ({ projectName: 'Moon_Locked', projectDir: '/faces', isEncrypted: true })],
  ['a failure', () => Promise.reject(new Error('no luck'))],
])('the launcher is let go of when the request to open a project gives %s', async (name, answer) => {
  const app = startTestApp({ [IPC_MESSAGE_OPEN_PROJECT]: answer })
  app.store.dispatch(openProjectDirectly())
  expect(app.store.getState().projects.isDirectOpenState).toBe(true)
  await app.until(({ projects }) => !projects.isDirectOpenState)
  const { projects, editor } = app.store.getState()
  expect(projects.isLoading).toBe(false)
  expect(editor.decryptedDialogInfo.open).toBe(name === 'a protected project')
  app.stop()
})
