import '@fontsource-variable/inter/opsz.css'
import '@fontsource/roboto/400.css'
import './controls/tokens.css'
import './controls/base.css'
import { createRoot } from 'react-dom/client'
import { Provider } from 'react-redux'
import { watchClipboard } from './desktop/clipboard'
import { keptStorage } from './desktop/keptStorage'
import { startPageLog } from './desktop/logging'
import { isTestModeProcess } from './desktop/testMode'
import { loadFonts } from './desktop/textSurface'
import { takeOverWindow } from './desktop/windows'
import { createAppStore } from './flow/appStore'
import { App } from './frame/App'

startPageLog()
takeOverWindow()
watchClipboard()

// A run without a designer changes neither the choices of one, nor the list of opened projects.
const readOnlyStorage = { ...keptStorage, setItem() {} }
const store = createAppStore(isTestModeProcess() ? readOnlyStorage : keptStorage)
addEventListener('pagehide', store.persistor.flush)

const root = document.getElementById('root')
if (root) {
  createRoot(root).render(
    <Provider store={store}>
      <App />
    </Provider>,
  )
}
// Opening a project waits for the fonts, the launcher does without.
requestIdleCallback(loadFonts)
