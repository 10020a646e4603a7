import type { Page } from 'playwright-core'
import { setOPRAnalysisRequest } from '../ui/store/editor/editor'
import type { AppStore } from '../ui/store/rootReducer'
import type { Report } from './measure'
import { openSample } from './openSample'

/** A whole day of an always-on face, in the real application. */
export default async function benchLight(report: Report): Promise<void> {
  const app = await openSample()
  try {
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
