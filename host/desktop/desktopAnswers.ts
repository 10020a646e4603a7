import type { DesktopRequests } from '../../share/types/requests/desktop'
import { clearClipboard, followClipboard, getClipboardFormats } from './clipboard'
import { answerDesktop } from './desktopRequests'
import type { MainWindow } from './mainWindow'
import { openExternal } from './openExternal'
import { allowFiles } from './readableFiles'
import type { AppServer } from './server'

/** What the page's side of this layer asks for. */
export function addDesktopMessages(server: AppServer, window: MainWindow, isFrameless: boolean): void {
  server.onSync('desktop:frameless', (): ReturnType<DesktopRequests['sync']['desktop:frameless']> => isFrameless)
  answerDesktop(server, 'desktop:drag', (name, pressed, edges) =>
    (window.getChild(name) ?? window).drag({ pressed, edges }),
  )
  answerDesktop(server, 'desktop:toggle', async name => {
    if (!name) {
      await window.toggleMaximized()
    }
  })
  answerDesktop(server, 'desktop:resize', async (name, width, height) => {
    await (name ? await window.findChild(name) : window)?.resize(width, height)
  })
  answerDesktop(server, 'desktop:path', async key => {
    const file = await window.getFilePath(`desktopFiles.get(${Number(key)})`)
    if (file) {
      allowFiles([file])
    }
    return file
  })
  answerDesktop(server, 'desktop:browse', address => {
    if (/^https?:/i.test(address)) {
      openExternal(address)
    }
  })
  answerDesktop(server, 'desktop:clipboard-formats', getClipboardFormats)
  answerDesktop(server, 'desktop:clear-clipboard', clearClipboard)
  answerDesktop(server, 'desktop:edit-text', command => window.editText(command))
  void followClipboard(() => window.push('desktop:clipboard-changed'))
}
