import { type ReactNode, useEffect, useState } from 'react'
import { Provider } from 'react-redux'
import { createAppStore } from '../../ui/flow/appStore'
import { useKeyboardListener } from '../../ui/frame/useKeyboardListener'
import { clearHistory } from '../../ui/store/history'
import type { AppStore } from '../../ui/store/rootReducer'
import { getAllElementIds } from '../../ui/store/select/face'
import { changeCurrentElements } from '../../ui/store/watchface/selection'
import { FACES } from './faces'

type WithFaceProps = {
  face?: string
  /** Places in the layer list, from the top. */
  selected?: readonly number[]
  /** Brings the store to what the story shows. */
  prepare?: (store: AppStore) => void
  children: ReactNode
}

/**
 * Any view on the real store, with its keys. The story names its face and selection, and the address can name others:
 * "?face=300-rectangles&selected=0,2#Editor/WithRectangles".
 */
export function WithFace({ children, ...wishes }: WithFaceProps) {
  const [opened] = useState(() => openFace(wishes))
  const [store, setStore] = useState(opened instanceof Promise ? undefined : opened)
  useEffect(() => {
    if (opened instanceof Promise) {
      void opened.then(setStore)
    }
  }, [opened])
  return (
    store && (
      <Provider store={store}>
        <Keyboard />
        {children}
      </Provider>
    )
  )
}

function Keyboard() {
  useKeyboardListener()
  return null
}

function openFace(own: Omit<WithFaceProps, 'children'>): AppStore | Promise<AppStore> {
  const address = new URLSearchParams(location.search)
  const face = address.get('face') ?? own.face ?? 'empty'
  const places = address.get('selected')?.split(',').filter(Boolean).map(Number) ?? own.selected ?? []
  const store = createAppStore()
  const finish = () => {
    const ids = getAllElementIds(store.getState())
    store.dispatch(changeCurrentElements({ elements: places.flatMap(place => ids[place] ?? []) }))
    store.dispatch(clearHistory())
    own.prepare?.(store)
    // Measurements and tests look for the store there.
    return Object.assign(window, { store }).store
  }
  const drawing = FACES[face]?.(store)
  return drawing ? drawing.then(finish) : finish()
}
