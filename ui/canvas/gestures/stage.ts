import type { AppStore } from '../../store/rootReducer'

/** What a gesture shows for as long as it runs. */
type Mark = 'band' | 'snap' | 'guide'

/** The canvas as gestures know it. */
export type Stage = {
  store: AppStore
  /** Shows the face and takes the pointer. */
  viewer: HTMLElement
  /** Paths on the face, without React. An empty one takes the mark away. */
  draw: (mark: Mark, path: string) => void
  /** A short text beside the pointer, until there is none. */
  tell: (text: string, at?: Pick<PointerEvent, 'clientX' | 'clientY'>) => void
}
