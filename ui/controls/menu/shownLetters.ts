import type { BaseUIEvent } from '@base-ui/react/types'
import type { KeyboardEvent } from 'react'
import type { RootState } from '../../store/rootReducer'
import { isLetterTaken } from '../../store/shortcuts'

/** Letters search among the lines, but for those that an open menu shows as keys. */
export function leaveShownLetter(event: BaseUIEvent<KeyboardEvent>, state: RootState): void {
  const { key, keyCode, shiftKey } = event
  if (key.length === 1 && key !== ' ' && isLetterTaken(state, keyCode, shiftKey)) {
    event.preventBaseUIHandler()
  }
}
