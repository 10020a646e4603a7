import type { AppStore } from '../store/rootReducer'
import { getZoomLevel } from '../store/select/editor'
import { getFaceOffset, keepCentred, turnWheel } from './scrollAndZoom'

type Nodes = {
  /** The window on the face. */
  viewer: HTMLElement
  /** The face with all that lies on it. */
  project: HTMLElement
  /** The part of the project that keeps its size on the screen: `--unit` is a pixel of the screen there. */
  handles: HTMLElement
}

/** Scrolls and zooms by one transform, so that nothing on the canvas is drawn again. Gives the function that ends it. */
export function showView(store: AppStore, { viewer, project, handles }: Nodes): () => void {
  const follow = keepCentred(store)
  let { width, height } = viewer.getBoundingClientRect()
  let shown = ''
  const update = () => {
    follow(width, height)
    const state = store.getState()
    const zoom = getZoomLevel(state)
    const { x, y } = getFaceOffset(state)
    const transform = `translate(${x}px, ${y}px) scale(${zoom})`
    if (transform !== shown) {
      shown = transform
      project.style.transform = transform
      handles.style.setProperty('--unit', String(1 / zoom))
    }
  }
  const observer = new ResizeObserver(() => {
    ;({ width, height } = viewer.getBoundingClientRect())
    update()
  })
  const onWheel = (event: WheelEvent) => turnWheel(store, event)
  observer.observe(viewer)
  // React's own listener can't keep the page from zooming.
  viewer.addEventListener('wheel', onWheel, { passive: false })
  const stop = store.subscribe(update)
  update()
  return () => {
    stop()
    observer.disconnect()
    viewer.removeEventListener('wheel', onWheel)
  }
}
