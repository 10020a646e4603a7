import type { AppStore } from '../../store/rootReducer'

/** A mark that a gesture shows for as long as it runs. */
type Mark = 'band' | 'snap' | 'guide'

/** The canvas as gestures know it. */
export type Stage = {
  store: AppStore
  /** The node that shows the face and takes the pointer. */
  viewer: HTMLElement
  /** Draws a path on the face, without React. An empty one takes the mark away. */
  draw: (mark: Mark, path: string) => void
  /** Shows a short text beside the pointer. An empty one takes it away. */
  tell: (text: string, at?: Pick<PointerEvent, 'clientX' | 'clientY'>) => void
}
