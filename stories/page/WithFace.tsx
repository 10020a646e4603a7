import { type ReactNode, useState } from 'react'
import { Provider } from 'react-redux'
import { createAppStore } from '../../ui/flow/appStore'
import { clearHistory } from '../../ui/store/history'
import { getAllElementIds } from '../../ui/store/select/face'
import { changeCurrentElements } from '../../ui/store/watchface/selection'
import { FACES } from './faces'

type WithFaceProps = {
  face?: string
  /** Places in the layer list, from the top. */
  selected?: readonly number[]
  children: ReactNode
}

/**
 * Any view on the real store. The story names its face and selection, and the address can name others:
 * "?face=300-rectangles&selected=0,2#Editor/Page".
 */
export function WithFace({ children, ...own }: WithFaceProps) {
  const [store] = useState(() => {
    const address = new URLSearchParams(location.search)
    const face = address.get('face') ?? own.face ?? 'empty'
    const selected = address.get('selected')?.split(',').filter(Boolean).map(Number) ?? own.selected ?? []
    const made = createAppStore()
    FACES[face]?.(made)
    const ids = getAllElementIds(made.getState())
    made.dispatch(changeCurrentElements({ elements: selected.flatMap(place => ids[place] ?? []) }))
    made.dispatch(clearHistory())
    // For measurements and tests.
    Object.assign(window, { store: made })
    return made
  })
  return <Provider store={store}>{children}</Provider>
}
