import { shallowEqual } from 'react-redux'
import { MAX_ZOOM, MIN_ZOOM } from '../../share/constant/limits'
import type { Point } from '../../share/types/geometry'
import { clamp } from '../../share/util/math'
import {
  changePreviewScrollPosition,
  changeZoomLevel,
  changeZoomLevelByOffset,
  setAlignInWindow,
  setFitInWindow,
} from '../store/editor/editor'
import type { AppStore, RootState } from '../store/rootReducer'
import { getAlignInWindow, getFitInWindow, getZoomLevel } from '../store/select/editor'
import { getProjectHeight, getProjectWidth } from '../store/select/settings'

/** Pixels of the face that the canvas reaches from the corner of the face. */
const SCROLL_RANGE = 3000
const ZOOM_STEP = 0.1
/** Pixels of the screen that stay free around a face that fits into the window. */
const FIT_MARGIN = 10

/** The point of the face in the canvas's top left corner. */
export const getScroll = ({ editor }: RootState): Point => ({ x: editor.previewScrollLeft, y: editor.previewScrollTop })

/** The corner of the face in the canvas, in whole pixels of the screen, which keep lines and letters sharp. */
export function getFaceOffset(state: RootState): Point {
  const zoom = getZoomLevel(state)
  const { x, y } = getScroll(state)
  return { x: Math.round(-x * zoom), y: Math.round(-y * zoom) }
}

export function scrollTo({ dispatch }: AppStore, { x, y }: Point): void {
  const limit = (value: number) => clamp(value, -SCROLL_RANGE, SCROLL_RANGE)
  dispatch(changePreviewScrollPosition({ left: limit(x), top: limit(y) }))
}

export function scrollBy(store: AppStore, x: number, y: number): void {
  const scroll = getScroll(store.getState())
  scrollTo(store, { x: scroll.x + x, y: scroll.y + y })
}

type Pointer = Pick<PointerEvent, 'clientX' | 'clientY'>

/** The pointer's place on the face. */
export function getPointOfView(state: RootState, { left, top }: DOMRect, { clientX, clientY }: Pointer): Point {
  const zoom = getZoomLevel(state)
  const { x, y } = getFaceOffset(state)
  return { x: (clientX - left - x) / zoom, y: (clientY - top - y) / zoom }
}

/** The place in the page of a point of the face. */
export function getPlaceInView(state: RootState, { left, top }: DOMRect, point: Point): Point {
  const zoom = getZoomLevel(state)
  const { x, y } = getFaceOffset(state)
  return { x: point.x * zoom + x + left, y: point.y * zoom + y + top }
}

export function zoomByStep(store: AppStore, isCloser: boolean): void {
  const before = getZoomLevel(store.getState())
  const level = isCloser ? ZOOM_STEP : -ZOOM_STEP
  store.dispatch(changeZoomLevelByOffset({ level, min: MIN_ZOOM, max: MAX_ZOOM }))
  // Another zoom centres the face by itself.
  if (getZoomLevel(store.getState()) === before) {
    store.dispatch(setAlignInWindow(true))
  }
}

/** The turn of a mouse wheel by one notch, as browsers count it. */
const NOTCH = 120
/** Two fingers on a pad that go a tenth further apart tell 10, and turn as much as a notch. */
const PINCH = NOTCH / 10
/** The turn since the last step of the zoom. */
let turned = 0

/** A wheel that has no notches, and two fingers, tell of many small turns, which make a step together. */
function isStep({ deltaY, wheelDeltaY }: WheelTurn): boolean {
  const part = Math.sign(deltaY) * Math.min(Math.abs(deltaY) * PINCH, Math.abs(wheelDeltaY))
  turned = turned * part < 0 ? part : turned + part
  if (Math.abs(turned) < NOTCH) {
    return false
  }
  turned = 0
  return true
}

/** `wheelDeltaY` is no part of the standard, and so missing in the page's types. */
type WheelTurn = WheelEvent & { wheelDeltaY: number }

/** The wheel scrolls. With Ctrl, and by two fingers on a pad, it zooms by steps. */
export function turnWheel(store: AppStore, event: WheelEvent): void {
  event.preventDefault()
  const { deltaX, deltaY, ctrlKey, shiftKey } = event
  if (ctrlKey) {
    // A turn to the side is no zoom. With Shift, the browser reports every turn as one to the side.
    if (isStep(event as WheelTurn)) {
      zoomByStep(store, deltaY < 0)
    }
    return
  }
  const zoom = getZoomLevel(store.getState())
  const isSideways = shiftKey && deltaX === 0
  scrollBy(store, (isSideways ? deltaY : deltaX) / zoom, (isSideways ? 0 : deltaY) / zoom)
}

/** Values whose change moves the face back into the middle. */
type Layout = {
  /** The size of the canvas, in pixels of the screen. */
  width: number
  height: number
  faceWidth: number
  faceHeight: number
  zoom: number
  isFitting: boolean
}

/**
 * Keeps the face in the middle of a canvas that has another size, zoom or face, and answers the wish to fit it in.
 * To be called with the size of the canvas after each change of it or of the store.
 */
export function keepCentred(store: AppStore): (width: number, height: number) => void {
  let last: Layout | undefined
  return function follow(width, height) {
    const state = store.getState()
    const layout: Layout = {
      width,
      height,
      faceWidth: getProjectWidth(state),
      faceHeight: getProjectHeight(state),
      zoom: getZoomLevel(state),
      isFitting: getFitInWindow(state),
    }
    const before = last
    const isAsked = getAlignInWindow(state)
    if (!isAsked && shallowEqual(before, layout)) {
      return
    }
    // Noted before anything is dispatched, since that leads here again.
    last = layout
    if (isAsked) {
      store.dispatch(setAlignInWindow(false))
    }
    if (layout.isFitting) {
      fitFace(store, layout, before)
    }
    centreFace(store, width, height)
  }
}

/** A wish that already holds waits for the next size of the window, unless the designer zooms before. */
function fitFace({ dispatch }: AppStore, layout: Layout, before: Layout | undefined): void {
  const { width, height, faceWidth, faceHeight, zoom } = layout
  const isHigher = width - faceWidth > height - faceHeight
  const level = isHigher ? (height - FIT_MARGIN) / faceHeight : (width - FIT_MARGIN) / faceWidth
  const isZoomedByHand = before?.isFitting && before.zoom !== zoom
  if (isZoomedByHand) {
    dispatch(setFitInWindow(false))
  } else if (zoom !== level) {
    dispatch(setFitInWindow(false))
    dispatch(changeZoomLevel({ level, min: MIN_ZOOM, max: MAX_ZOOM }))
  }
}

function centreFace(store: AppStore, width: number, height: number): void {
  const state = store.getState()
  const zoom = getZoomLevel(state)
  scrollTo(store, {
    x: (getProjectWidth(state) - width / zoom) / 2,
    y: (getProjectHeight(state) - height / zoom) / 2,
  })
}
