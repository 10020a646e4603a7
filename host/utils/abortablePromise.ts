type AbortHandler = (reason: string) => void

/** A pending result that an abort can reach until it is settled. */
export type AbortablePromise<Value> = Promise<Value> & {
  readonly signal: AbortSignal
  readonly hasAborted: boolean
  isFulfilled(): boolean
  /** Reaches every task that is pending on the same controller; only this one learns the reason. */
  abort(reason?: string): void
}

type Body<Value> = (
  complete: (value: Value) => void,
  fail: (error: unknown) => void,
  controller: AbortController,
  onAbort: (handler: AbortHandler) => void,
) => void

export function AbortablePromiseWithController<Value>(
  body: Body<Value>,
  controller: AbortController,
): AbortablePromise<Value> {
  const { signal } = controller
  const handlers = new Set<() => void>()
  let abortReason = ''
  let settled = false
  const settle = () => {
    settled = true
    for (const handler of handlers) {
      signal.removeEventListener('abort', handler)
    }
  }

  const promise = new Promise<Value>((resolve, reject) => {
    const complete = (value: Value) => {
      settle()
      resolve(value)
    }
    const fail = (error: unknown) => {
      settle()
      reject(error)
    }
    const onAbort = (handler: AbortHandler) => {
      const listener = () => handler(abortReason)
      handlers.add(listener)
      signal.addEventListener('abort', listener, { once: true })
    }
    if (signal.aborted) {
      return fail(new Error('Cannot attach AbortablePromise to an already aborted controller'))
    }
    try {
      body(complete, fail, controller, onAbort)
    } catch (error) {
      fail(error)
    }
  })

  return Object.defineProperties(promise, {
    signal: { value: signal },
    hasAborted: { get: () => signal.aborted },
    isFulfilled: { value: () => settled },
    abort: {
      value: (reason = '') => {
        abortReason = reason
        controller.abort()
      },
    },
  }) as AbortablePromise<Value>
}

export function AbortablePromise<Value>(
  body: Body<Value>,
  controller = new AbortController(),
): AbortablePromise<Value> {
  return AbortablePromiseWithController(body, controller)
}
