import { dispatchUndoable } from '../../store/dispatchUndoable'
import type { AppStore } from '../../store/rootReducer'
import { getElementById } from '../../store/select/face'
import { getStyleResource } from '../../store/select/styles'
import { setProperty } from '../../store/watchface/properties'

/** Some stored projects still hold marks of a drag. Without one nothing changes, so that a look costs no undo step. */
export function forgetStyleMarks({ dispatch, getState }: AppStore, id: string): void {
  const element = getElementById(getState(), id)
  const styles = getStyleResource(element)
  if (styles.some(({ needDelete }) => needDelete)) {
    const propName = element.categories.style?.styleType ?? 'images'
    const propValue = styles.map(style => ({ ...style, needDelete: false }))
    dispatchUndoable(dispatch, setProperty({ id, category: 'style', propName, propValue }))
  }
}
