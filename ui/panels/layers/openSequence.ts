import { setAlignInWindow } from '../../store/editor/editor'
import { setMultimediaViewVisibility } from '../../store/persistence'
import type { AppStore } from '../../store/rootReducer'

/** Shows the frames of the selected image sequence. */
export function openSequence({ dispatch }: AppStore): void {
  dispatch(setMultimediaViewVisibility(true))
  dispatch(setAlignInWindow(true))
}
