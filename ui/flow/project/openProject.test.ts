import { expect, test } from 'vitest'
import { IPC_MESSAGE_OPEN_PROJECT } from '../../../share/constant/ipcMessages'
import { openProjectDirectly } from '../../store/projects'
import { startTestApp } from '../testApp'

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
