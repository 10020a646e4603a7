import type { Element } from '../../share/types/element'
import { getErrorMessage } from '../../share/util/errors'

/** Tells the designer which element is damaged. The innermost one is named. */
export function nameFailure<Result>(element: Element, work: () => Result): Result {
  try {
    return work()
  } catch (error) {
    if (error instanceof Error && error.cause) {
      throw error
    }
    throw new Error(`"${element.name}" can't be written: ${getErrorMessage(error)}`, { cause: error })
  }
}
