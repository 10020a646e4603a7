import { expect, test } from 'vitest'
import { MAX_ZOOM, MIN_ZOOM } from '../../share/constant/limits'
import { changeZoomLevel, setFitInWindow } from '../store/editor/editor'
import { getFitInWindow, getZoomLevel } from '../store/select/editor'
import { makeStore } from '../store/testStore'
import { getPointOfView, getScroll, keepCentred, scrollTo, turnWheel } from './scrollAndZoom'

function open(width: number, height: number) {
  const store = makeStore()
  const follow = keepCentred(store)
  let size: [number, number] = [width, height]
  store.subscribe(() => follow(...size))
  follow(...size)
  const resize = (...next: [number, number]) => {
    size = next
    follow(...size)
  }
  const zoomTo = (level: number) => store.dispatch(changeZoomLevel({ level, min: MIN_ZOOM, max: MAX_ZOOM }))
  const getZoom = () => Math.round(getZoomLevel(store.getState()) * 100) / 100
  return { store, resize, zoomTo, getZoom }
}

test('the face of 450 pixels goes to the middle whenever canvas or zoom have another size', () => {
  const { store, resize, zoomTo } = open(900, 500)
  expect(getScroll(store.getState())).toEqual({ x: -225, y: -25 })
  zoomTo(2)
  expect(getScroll(store.getState())).toEqual({ x: 0, y: 100 })
  scrollTo(store, { x: 50, y: -9999 })
  expect(getScroll(store.getState())).toEqual({ x: 50, y: -3000 })
  resize(450, 450)
  expect(getScroll(store.getState())).toEqual({ x: 112.5, y: 112.5 })
  const corner = { left: 100, top: 70 } as DOMRect
  expect(getPointOfView(store.getState(), corner, { clientX: 325, clientY: 295 })).toEqual({ x: 225, y: 225 })
})

test('a point of the face is where it is drawn, in whole pixels of the screen', () => {
  const { store } = open(900, 501)
  const corner = { left: 0, top: 70 } as DOMRect
  expect(getPointOfView(store.getState(), corner, { clientX: 225, clientY: 96 })).toEqual({ x: 0, y: 0 })
})

test.each([
  [900, 500, 1.09],
  [9000, 9000, MAX_ZOOM],
  [100, 100, MIN_ZOOM],
])('in a canvas of %d by %d it fits at %d', (width, height, zoom) => {
  const { store, getZoom } = open(width, height)
  store.dispatch(setFitInWindow(true))
  expect([getZoom(), getFitInWindow(store.getState())]).toEqual([zoom, false])
})

test.each<[name: string, count: number, turn: object, zoom: number]>([
  ['notches', 2, { deltaY: -100, wheelDeltaY: 120 }, 1.2],
  ['small turns of a wheel without notches', 17, { deltaY: 15, wheelDeltaY: -15 }, 0.8],
  ['steps of two fingers that go a fifth further apart', 18, { deltaY: -1, wheelDeltaY: 120 }, 1.1],
  ['turns to the side', 9, { deltaX: 30, deltaY: 0, wheelDeltaY: 0, shiftKey: true }, 1],
])('with Ctrl, %s zoom as far as the hand goes', (_name, count, turn, zoom) => {
  const { store, getZoom } = open(900, 500)
  for (let at = 0; at < count; at++) {
    turnWheel(store, { ctrlKey: true, preventDefault() {}, ...turn } as WheelEvent)
  }
  expect(getZoom()).toBe(zoom)
})

test('a face that fits already waits for another window, unless the designer zooms', () => {
  const waiting = open(460, 460)
  waiting.store.dispatch(setFitInWindow(true))
  waiting.resize(910, 910)
  expect(waiting.getZoom()).toBe(2)

  const zoomed = open(460, 460)
  zoomed.store.dispatch(setFitInWindow(true))
  zoomed.zoomTo(1.5)
  zoomed.resize(910, 910)
  expect(zoomed.getZoom()).toBe(1.5)
})
