import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { IPC_MESSAGE_SHOW_NEW_WINDOW } from '../../share/constant/ipcMessages'
import type { MainWindow } from '../desktop/mainWindow'
import { windowData } from '../desktop/windowData'
import { connectPage, createProjectFolders } from '../project/projectFixture'
import { setApplicationPath } from '../project/projectPaths'

test('a guide opens in the viewer of the system, and nothing but files of the page does', async () => {
  const { ask } = connectPage()
  const push = vi.fn()
  windowData.setMainWindow({ push } as unknown as MainWindow)
  const { root, remove } = await createProjectFolders()
  const guide = path.join(root, 'dist', 'ui', 'guide.pdf')
  mkdirSync(path.dirname(guide), { recursive: true })
  writeFileSync(guide, '')
  writeFileSync(path.join(root, 'dist', 'secret'), '')
  writeFileSync(path.join(root, 'xdg-open'), `#!/bin/sh\necho "$1" >> '${root}/shown'\n`, { mode: 0o755 })
  setApplicationPath(root)
  vi.stubEnv('PATH', `${root}:${process.env.PATH}`)

  for (const url of ['../secret', `${root}/dist/secret`, './guide.pdf']) {
    expect(await ask(IPC_MESSAGE_SHOW_NEW_WINDOW, { url })).toBe(true)
  }
  await vi.waitFor(() => expect(readFileSync(path.join(root, 'shown'), 'utf8')).toBe(`${guide}\n`))
  expect(push).not.toHaveBeenCalled()
  writeFileSync(path.join(root, 'xdg-open'), '#!/bin/sh\nexit 3\n')
  await ask(IPC_MESSAGE_SHOW_NEW_WINDOW, { url: './guide.pdf' })
  await vi.waitFor(() => expect(push).toHaveBeenCalledExactlyOnceWith('desktop:unopened', guide))
  await remove()
})
