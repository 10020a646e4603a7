import { type AbortablePromise, AbortablePromiseWithController } from '../utils/abortablePromise'

type Work = (signal: AbortSignal) => Promise<unknown>

/** An abort ends the work's tools. The step fails when they have ended, so that nobody writes to the folder any more. */
export function runStep(controller: AbortController, abortMessage: string, work: Work): AbortablePromise<void> {
  return AbortablePromiseWithController((complete, fail, { signal }, onAbort) => {
    let error: Error | undefined
    onAbort(() => {
      error = new Error(abortMessage)
    })
    work(signal).then(
      () => (error ? fail(error) : complete()),
      reason => fail(error ?? reason),
    )
  }, controller)
}

/**
 * Runs steps side by side. Each reports its end, and the first failure counts, as if one ran after the other; the
 * steps behind a failure are ended.
 */
export async function runTogether(
  controller: AbortController,
  abortMessage: string,
  steps: readonly { work: Work; onEnd?: () => void }[],
): Promise<void> {
  const group = new AbortController()
  const end = () => group.abort()
  if (controller.signal.aborted) {
    end()
  }
  controller.signal.addEventListener('abort', end)
  const running = steps.map(({ work }) => runStep(group, abortMessage, work))
  const allEnded = Promise.allSettled(running)
  try {
    for (const [at, { onEnd }] of steps.entries()) {
      await running[at]
      onEnd?.()
    }
  } finally {
    end()
    await allEnded
    controller.signal.removeEventListener('abort', end)
  }
}
