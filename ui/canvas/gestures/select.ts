import type { AppStore } from '../../store/rootReducer'
import { dropDescentOfContainedParent } from '../../store/select/face'
import { getSelectedIds } from '../../store/select/selection'
import { changeCurrentElements } from '../../store/watchface/selection'

/** Selects these elements and no others. A container stands for its children. */
export function select({ dispatch, getState }: AppStore, ids: readonly string[]): void {
  const elements = dropDescentOfContainedParent(getState(), ids)
  if (elements.join() !== getSelectedIds(getState()).join()) {
    dispatch(changeCurrentElements({ elements }))
  }
}
