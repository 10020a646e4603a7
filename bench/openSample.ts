import path from 'node:path'
import { startRealApp } from '../scripts/realApp'
import type { AppStore } from '../ui/store/rootReducer'
import { provideStore } from './provideStore'

/** The real application with a sample face, and with its store at hand. */
export async function openSample(): ReturnType<typeof startRealApp> {
  const app = await startRealApp({ isSetUp: true, args: [path.resolve('tools/olz_samples/Blue Hour.olz')] })
  await provideStore(app.page)
  // The project is opened behind the questions of the first start.
  await app.page.waitForFunction(() => {
    const { getState } = Reflect.get(window, 'store') as AppStore
    return getState().watchface.present.scenes[0]?.child.length
  })
  return app
}
