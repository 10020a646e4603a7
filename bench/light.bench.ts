import path from 'node:path'
import type { Page } from 'playwright-core'
import { startRealApp } from '../scripts/realApp'
import { setOPRAnalysisRequest } from '../ui/store/editor/editor'
import type { AppStore } from '../ui/store/rootReducer'
import type { Report } from './measure'
import { provideStore } from './provideStore'

/** A whole day of an always-on face, in the real application. */
export default async function benchLight(report: Report): Promise<void> {
  const app = await startRealApp({ isSetUp: true, args: [path.resolve('tools/olz_samples/Blue Hour.olz')] })
  try {
    await provideStore(app.page)
    // The project is opened behind the questions of the first start.
    await app.page.waitForFunction(() => {
      const { getState } = Reflect.get(window, 'store') as AppStore
      return getState().watchface.present.scenes[0]?.child.length
    })
    report('the light of a day in 28 steps', [await analyse(app.page, 3060)], 2000)
    report('the light of a day in 160 steps', [await analyse(app.page, 540)], 10_000)
  } finally {
    await app.stop()
  }
}

function analyse(page: Page, interval: number): Promise<number> {
  return page.evaluate(
    async request => {
      const { dispatch, getState } = Reflect.get(window, 'store') as AppStore
      const getResult = () => getState().editor.oprAnalysisInfo.oprAnalysisResult?.type
      const start = performance.now()
      dispatch(request)
      while (getResult() !== 'onSuccess') {
        if (getResult() === 'onError') {
          return Number.NaN
        }
        await new Promise(resolve => setTimeout(resolve, 10))
      }
      return performance.now() - start
    },
    setOPRAnalysisRequest({ type: 'StartAnalysis', interval }),
  )
}
