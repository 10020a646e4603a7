/** An abort ends the work's tools. The step fails when they have ended, so that nobody writes to the folder any more. */
export async function runStep(signal: AbortSignal, abortMessage: string, work: () => Promise<unknown>): Promise<void> {
  try {
    signal.throwIfAborted()
    await work()
    signal.throwIfAborted()
  } catch (error) {
    throw signal.aborted ? new Error(abortMessage) : error
  }
}

/**
 * Runs steps side by side. Each reports its end, and the first failure counts, as if one ran after the other; the
 * steps behind a failure are ended.
 */
export async function runTogether(
  signal: AbortSignal,
  abortMessage: string,
  steps: readonly { work: (signal: AbortSignal) => Promise<unknown>; onEnd?: () => void }[],
): Promise<void> {
  const group = new AbortController()
  const end = () => group.abort()
  if (signal.aborted) {
    end()
  }
  signal.addEventListener('abort', end)
  const running = steps.map(({ work }) => runStep(group.signal, abortMessage, () => work(group.signal)))
  const allEnded = Promise.allSettled(running)
  try {
    for (const [at, { onEnd }] of steps.entries()) {
      await running[at]
      onEnd?.()
    }
  } finally {
    end()
    await allEnded
    signal.removeEventListener('abort', end)
  }
}
