import * as effects from 'redux-saga/effects'
import { beginImport, beginsWorkingCopy, endImport } from '../store/projects'
import type { Flow } from './effects'

/** Ends work on the open project, with undefined, as soon as that is closed, or it would go on in the next one. */
export function* untilClosed<Result>(work: Flow<Result>): Flow<Result | undefined> {
  const { result } = yield effects.race({ result: effects.call(() => work), isClosed: effects.take(beginsWorkingCopy) })
  return result
}

/** The same for files that the designer adds. Whoever leaves the project waits for them, or is asked. */
export function* importUntilClosed(work: Flow): Flow {
  yield effects.put(beginImport())
  try {
    yield* untilClosed(work)
  } finally {
    yield effects.put(endImport())
  }
}
