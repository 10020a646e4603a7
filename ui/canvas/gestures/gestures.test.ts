/*
 * Plays pointer gestures against a real store and checks what they leave on the face. `open` fills
 * a store and gives the gestures a stage whose viewer is only a rectangle and whose drawing ends
 * up in `marks`. `drag` turns places of the pointer into the steps that a gesture's `move`
 * expects. A gesture keeps remainders and its starting state between steps, so the tests go on
 * with the same one where that memory matters and begin a new one where changed preferences have
 * to be read again.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import type { GradientData } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import { createAppStore } from '../../flow/appStore'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { getAbsolutePoint, getPivotPoint } from '../../model/geometry/geometry'
import { ArcElement, RectElement } from '../../model/templates/elementTemplates'
import { make, makeGroup } from '../../model/testScene'
import { setGradientColorController } from '../../store/editor/editor'
import { undo } from '../../store/history'
import { setVerticalGuidelines } from '../../store/persistence'
import { toggleEnableSnapVisibility, toggleRulerVisibility } from '../../store/preferences'
import { getColors } from '../../store/select/colorValues'
import { getCurrentScene, getElementById } from '../../store/select/face'
import { getSelectedIds } from '../../store/select/selection'
import { openTestFace } from '../../store/testStore'
import { setCurrentElementsColorType, setCurrentElementsGradientControl } from '../../store/watchface/colors'
import { lockSelected } from '../../store/watchface/layerStates'
import { addComplicationSlot, addShape } from '../../store/watchface/newLayers'
import { setExpressionProperty, setProperty } from '../../store/watchface/properties'
import { findHit, listPickable } from '../geometry/hits'
import { drawBand } from './band'
import { shapeGradient } from './gradient'
import { moveSelected, nudgeSelected } from './move'
import { movePivot } from './pivotAndCorners'
import { resizeSelected } from './resize'
import type { Gesture } from './runGesture'
import type { Stage } from './stage'
import { turnSelected } from './turn'

const image = (id: string, x: number, y: number, width = 20, height = 20) => make(id, undefined, [x, y, width, height])

/**
 * The rectangle starts at 0, 0 and is 450 pixels wide and high, which matters to a band because it
 * scrolls near the upper and lower edges. `marks` keeps just the latest path of each mark, so an
 * empty string there means that the mark has been wiped.
 */
function open(elements: readonly Element[], selected: string[] = []) {
  const store = openTestFace(elements, selected, createAppStore())
  const viewer = { getBoundingClientRect: () => ({ left: 0, top: 0, right: 450, bottom: 450 }) }
  const marks: Record<string, string> = {}
  const stage: Stage = {
    store,
    viewer: viewer as HTMLElement,
    draw: (mark, path) => Object.assign(marks, { [mark]: path }),
    tell() {},
  }
  const find = (id: string) => getElementById(store.getState(), id)
  const turn = (id: string, propValue: number) =>
    store.dispatch(setProperty({ id, category: 'rotate', propName: 'rotation', propValue }))
  /** The element's corner on the face, rounded because turned places are. */
  const getCorner = (id: string) => {
    const { x, y } = getAbsolutePoint(find(id), { x: 0, y: 0 })
    return [Math.round(x * 100) / 100, Math.round(y * 100) / 100]
  }
  return { store, stage, marks, find, turn, getCorner }
}

/** `places` are those of the pointer on the face, one after the other. */
function drag(gesture: Gesture, places: readonly [number, number][], shiftKey = false, press = { x: 0, y: 0 }): void {
  let last = press
  for (const [x, y] of places) {
    const event = { clientX: x, clientY: y, shiftKey } as PointerEvent
    // Places are absolute, but `way` is the difference from the place before. The places -10, -30
    // and -40 thus give the ways -10, -20 and -10, and a drag moves by its last place minus the
    // press, not by the sum of its places.
    gesture.move({ way: { x: x - last.x, y: y - last.y }, point: { x, y }, event })
    last = { x, y }
  }
}

test('an edge catches on that of another element, stays and comes free, each element by itself', () => {
  const { store, stage, marks, getCorner } = open(
    [image('wall', 0, 100), image('a', 28, 0), image('free', 300, 0)],
    ['a', 'free'],
  )
  // This has to come before `moveSelected`, which reads the lines to catch on once, when the
  // gesture is made.
  store.dispatch(toggleEnableSnapVisibility())
  const gesture = moveSelected(stage)
  const places: unknown[] = []
  for (const x of [-5, -4, -2]) {
    gesture.move({ way: { x, y: 30 }, point: { x: 0, y: 0 }, event: {} as PointerEvent })
    places.push([getCorner('a')[0], getCorner('free')[0], marks.snap?.includes('M20,')])
  }
  gesture.end?.()
  // The wall's right edge is the line at 20. The first step takes `a` from 28 to 23, within 5
  // pixels, so it jumps to 20. The next -4 is held there. With the last -2 it makes -6, more than
  // 5, so `a` comes free at 14. `free` has no line nearby and simply goes 5, 4 and 2 pixels.
  expect(places).toEqual([
    [20, 295, true],
    [20, 291, true],
    [14, 289, false],
  ])
  expect(marks.snap).toBe('')
})

test('an edge catches on a guide while the rulers are shown', () => {
  const { store, stage, getCorner } = open([image('a', 28, 0)], ['a'])
  store.dispatch(setVerticalGuidelines({ guidelines: [20] }))
  store.dispatch(toggleEnableSnapVisibility())
  drag(moveSelected(stage), [[-5, 0]])
  expect(getCorner('a')[0]).toBe(23)
  // The rulers are hidden until here, so the guide at 20 did not count and 28 - 5 gave 23. The
  // second drag needs a new gesture to see the guide: 23 - 1 is 22, 2 pixels from it, and the edge
  // jumps to 20.
  store.dispatch(toggleRulerVisibility())
  drag(moveSelected(stage), [[-1, 0]])
  expect(getCorner('a')[0]).toBe(20)
})

test('an edge that has caught on many others is still near the pointer', () => {
  // The walls' left edges are 7 pixels apart, so one catch follows another on the way. The steps
  // add up to zero, and what remains at the end is only how far the box is off the pointer.
  // Without the `lead` that `snapWay` hands on, the jumps could add up beyond the 5 pixels allowed
  // below.
  const walls = Array.from({ length: 12 }, (_, index) => image(`wall ${index}`, 40 + index * 7, 100))
  const { store, stage, getCorner } = open([...walls, image('a', 0, 0)], ['a'])
  store.dispatch(toggleEnableSnapVisibility())
  const gesture = moveSelected(stage)
  for (const x of [...Array(50).fill(3), ...Array(50).fill(-3)]) {
    gesture.move({ way: { x, y: 0 }, point: { x: 0, y: 0 }, event: {} as PointerEvent })
  }
  expect(Math.abs(getCorner('a')[0] as number)).toBeLessThanOrEqual(5)
})

test('elements in a turned group follow the pointer, and the group is fitted around them', () => {
  const children = [image('a', 0, 0), image('b', 60, 40), image('c', 30, 10)]
  const { store, stage, turn, getCorner, find } = open([makeGroup('group', [100, 100, 80, 60], children)], ['a', 'b'])
  turn('group', 30)
  const before = [getCorner('a'), getCorner('b'), getCorner('c')] as [number, number][]
  const gesture = moveSelected(stage)
  drag(gesture, [
    [-10, 4],
    [-30, 9],
    [-40, 20],
  ])
  gesture.end?.()
  const [a, b, c] = before as [[number, number], [number, number], [number, number]]
  // `c` isn't selected, so it has to stay where it was on the face even though its group gets a
  // new box and its place within the group changes.
  const expected = [[a[0] - 40, a[1] + 20], [b[0] - 40, b[1] + 20], c]
  for (const [at, id] of ['a', 'b', 'c'].entries()) {
    expect(getCorner(id)[0]).toBeCloseTo(expected[at]?.[0] ?? 0, 1)
    expect(getCorner(id)[1]).toBeCloseTo(expected[at]?.[1] ?? 0, 1)
  }
  // Seen from the group, which is turned by 30 degrees, the way of -40, 20 leads about 24.6 to the
  // left. That makes `a` the leftmost child, and the fitted group begins at it.
  expect(getPlacement(find('a')).position.x).toBeCloseTo(0)
  nudgeSelected(store, { x: 10, y: 0 })
  nudgeSelected(store, { x: 10, y: 0 }, true)
  // The second nudge counts as a repeat and joins the step of the first, so one undo takes back
  // both. The drag before them stays, which is why `a` is still expected 40 to the left.
  store.dispatch(undo())
  expect(getCorner('c')[0]).toBeCloseTo(c[0], 1)
  expect(getCorner('a')[0]).toBeCloseTo(a[0] - 40, 1)
})

test.each([
  ['the corners of a rectangle', addShape({ shape: 'RoundRect' })],
  ['the layouts that a slot does not show', addComplicationSlot({ type: 'circle' })],
])('%s are as before when a handle has gone too far in and back', (_name, add) => {
  const { store, stage } = open([])
  store.dispatch(add)
  // The whole scene is compared, including values that the face does not show. Rounding to two
  // decimals hides what scaling down and up again leaves in the last digits.
  const getShape = () =>
    JSON.stringify(getCurrentScene(store.getState()), (_key, value) =>
      typeof value === 'number' ? Math.round(value * 100) / 100 : value,
    )
  const before = getShape()
  const gesture = resizeSelected(stage, 'e')
  drag(gesture, [
    [-50, 0],
    [-88, 0],
    [0, 0],
  ])
  gesture.end?.()
  expect(getShape()).toBe(before)
})

test('the pivot follows the pointer again from where it has caught', () => {
  const { store, stage, find } = open([make('a', RectElement, [100, 100, 200, 200])], ['a'])
  store.dispatch(toggleEnableSnapVisibility())
  drag(movePivot(stage), [
    [60, 0],
    [2, 0],
    [-8, 0],
  ])
  // The last place is 8 pixels left of the press. On a width of 200 that is 4 percent, so the
  // pivot goes from 50 to 46. Way that was lost in a catch would show up here as a different
  // number.
  expect(getPlacement(find('a')).pivot.x).toBeCloseTo(46)
})

test('Shift turns by whole steps from the angle of the press; several elements go round their middle', () => {
  const one = open([image('a', 100, 100)], ['a'])
  one.turn('a', 10)
  drag(
    turnSelected(one.stage),
    [
      [115, 50],
      [130, 50],
      [200, 110],
    ],
    true,
    { x: 110, y: 50 },
  )
  // The center is at 110, 110, so the pointer goes from 0 to about 4.8, 18.4 and 90 degrees. The
  // first is less than a step, the second turns by 15. The next turn counts from 18.4, not from
  // 15: 71.6 degrees are left, which makes 60.
  expect(getPlacement(one.find('a')).rotation).toBe(10 + 15 + 60)

  // The handle lies at 12 o'clock, where the pointer's angle begins anew.
  const top = open([image('a', 100, 100)], ['a'])
  const gesture = turnSelected(top.stage)
  // Each call presses where it moves to, so `way` is zero and only `point` changes. The gesture is
  // shared by the calls, so the angle of the last turn carries over from one to the next.
  const turnTo = (x: number, y: number) => {
    drag(gesture, [[x, y]], true, { x, y })
    return getPlacement(top.find('a')).rotation % 360
  }
  // A pixel to either side of 12 o'clock is about 0.6 or 359.4 degrees, which must not count as a
  // turn. At 80, 10 the angle is about 343.3, a turn by 345. The way back is -342.7, which
  // `getTurn` splits into -360 and 17.3, so it turns by -345.
  expect([turnTo(111, 10), turnTo(109, 10), turnTo(111, 10), turnTo(80, 10), turnTo(111, 10)]).toEqual([
    0, 0, 0, 345, 0,
  ])

  const two = open([image('a', 100, 100), image('b', 200, 100)], ['a', 'b'])
  drag(turnSelected(two.stage), [[220, 110]], false, { x: 160, y: 50 })
  // The box around both has its middle at 160, 110, so the pointer makes a quarter turn. The
  // center of `a` goes from 110, 110 to 160, 60, and its own upper left corner then points to the
  // upper right, at 170, 50.
  expect(two.getCorner('a').map(Math.round)).toEqual([170, 50])
  expect(getPlacement(two.find('b')).rotation).toBe(90)
})

test('the box around several elements scales their places and sizes', () => {
  const { stage, getCorner, find } = open([image('a', 100, 100), image('b', 180, 140)], ['a', 'b'])
  drag(resizeSelected(stage, 'se'), [[100, 60]])
  // The box is 100 by 60, so this drag doubles it. `b` began 80, 40 from the fixed corner and ends
  // 160, 80 from it.
  expect([getCorner('a'), getCorner('b')]).toEqual([
    [100, 100],
    [260, 180],
  ])
  expect(getPlacement(find('b'))).toMatchObject({ width: 40, height: 40 })
})

test('a turned moon that gets larger keeps its corner, and the point that it goes around', () => {
  const moon = makeGroup('moon', [205, 10, 40, 40], [image('crater', 0, 0, 40, 40)])
  const { store, stage, find, turn, getCorner } = open([moon], ['moon'])
  const rotation = { id: 'moon', category: 'rotate', propName: 'rotation' } as const
  // The pivot is in percent of the size: half of 40 is 20, and 537.5 percent of 40 is 215. From
  // the corner at 205, 10 that gives 225, 225. The same percentages of another size would mean
  // another point, so each resizing has to adapt them.
  store.dispatch(setProperty({ ...rotation, propName: 'pivot', propValue: { x: 50, y: 537.5 } }))
  store.dispatch(setExpressionProperty({ ...rotation, value: '[SEC]*6' }))
  turn('moon', 90)
  const corner = getCorner('moon')
  drag(resizeSelected(stage, 'se'), [
    [-150, 150],
    [-300, 300],
    [-20, 20],
  ])
  store.dispatch(setProperty({ id: 'moon', category: 'dimension', propName: 'height', propValue: 80 }))
  // After a quarter turn, the element's width runs down the face and its height to the left. The
  // way of -20, 20 therefore adds 20 to both, which makes the width 60.
  expect([getCorner('moon'), getPlacement(find('moon')).width]).toEqual([corner, expect.closeTo(60)])
  expect(getPivotPoint(find('moon'))).toEqual({ x: expect.closeTo(225), y: expect.closeTo(225) })
})

test('a slow drag with Shift goes as far as a quick one', () => {
  const { stage, find } = open([image('a', 100, 100, 100, 50)], ['a'])
  // 28 steps of half a pixel make 14 pixels. Rounding the size at each step would lose or double
  // them. Shift keeps the proportions, so 100 by 50 becomes 114 by 57.
  const steps = Array.from({ length: 28 }, (_, at): [number, number] => [(at + 1) / 2, 0])
  drag(resizeSelected(stage, 'se'), steps, true)
  expect(getPlacement(find('a'))).toMatchObject({ width: 114, height: 57 })
})

test.each<[string, Element[], isProportional: boolean]>([
  ['a picture', [image('a', 100, 100, 100, 50)], false],
  ['a picture in its proportions', [image('a', 100, 100, 100, 50)], true],
  ['a ring', [make('a', ArcElement)], false],
  ['several', [image('a', 100, 100), make('b', ArcElement)], false],
])('%s, as small as can be, waits for the pointer to come back', (_name, elements, isProportional) => {
  const ids = elements.map(({ id }) => id)
  const { stage, find } = open(elements, ids)
  const getSizes = () => ids.map(id => [getPlacement(find(id)).width, getPlacement(find(id)).height].map(Math.round))
  const start = getSizes()
  const gesture = resizeSelected(stage, 'se')
  const go = (way: number) =>
    drag(
      gesture,
      Array.from({ length: 100 }, (_, step) => [way * step, way * step]),
      isProportional,
    )
  // Each call goes 396 pixels, far more than the elements measure, so most of the way in is past
  // the smallest size. The way out has to use up that surplus first, or the elements would end up
  // larger than at the start.
  go(-4)
  expect(getSizes()).not.toEqual(start)
  go(4)
  expect(getSizes()).toEqual(start)
})

test('a press means the innermost element, but no other container than the selected one', () => {
  const group = makeGroup('group', [0, 0, 100, 100], [image('child', 0, 0), image('far', 80, 80)])
  const { store } = open([image('below', 0, 0, 60, 60), group], ['below'])
  // The point lies on the diagonal: 10 is in `child`, 40 in `below` and the group but in no child,
  // 70 in the group alone. `selected` is handed over separately and need not match the selection
  // in the store.
  const hit = (x: number, selected: string[]) => findHit(listPickable(store.getState()), selected, { x, y: x })?.id
  expect([hit(10, []), hit(40, []), hit(40, ['below']), hit(70, ['below'])]).toEqual([
    'child',
    'group',
    'below',
    'group',
  ])
  store.dispatch(lockSelected())
  expect(hit(10, [])).toBe('child')
  expect(listPickable(store.getState()).map(({ id }) => id)).toEqual(['group', 'child', 'far'])
})

test('a band picks what it touches; with Shift it turns each one over once', () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const group = makeGroup('group', [200, 0, 20, 20], [image('child', 0, 0)])
  const { store, stage } = open([image('a', 0, 0), image('b', 100, 0), group], ['a'])
  const start = { x: 0, y: 0 }
  const band = drawBand(stage, start, true)
  drag(band, [
    [110, 10],
    [5, 5],
  ])
  // The first place touches `a` and `b`, which drops `a` and adds `b`. The second touches only `a`
  // again, but each is turned over just once, and `b` stays turned over although the band has left
  // it.
  expect(getSelectedIds(store.getState())).toEqual(['b'])
  // At the upper edge, the canvas scrolls until the release.
  band.end?.()
  // The last place, at y 5, is within 10 pixels of the upper edge and has set a timer for the next
  // scroll. `end` has to clear it, or running the timers would change the state after the release.
  const released = store.getState()
  vi.runOnlyPendingTimers()
  expect(store.getState()).toBe(released)
  drag(drawBand(stage, { x: 90, y: 5 }, false), [[210, 10]])
  // Without toggling, the band replaces the selection. It touches `child` too, but the touched
  // group stands for it.
  expect(getSelectedIds(store.getState())).toEqual(['b', 'group'])
})

test('a click on the stop of a gradient leaves it where it is, a drag counts from the press and ends with the line', () => {
  const { store, stage } = open([make('a', RectElement, [0, 0, 200, 100])], ['a'])
  store.dispatch(setCurrentElementsColorType({ colorType: 'linear' }))
  store.dispatch(setGradientColorController(true))
  const ends = { startPos: { value: { x: 0, y: 50 } }, endPos: { value: { x: 100, y: 50 } } }
  store.dispatch(setCurrentElementsGradientControl(ends))
  const press = { clientX: 0, clientY: 0, timeStamp: 0 } as PointerEvent
  const gesture = shapeGradient(stage, '0', press)
  const places = [0, 2, 20, 260]
  const weights = places.slice(1).map((clientX, index) => {
    const way = { x: clientX - (places[index] ?? 0), y: 0 }
    gesture.move({ way, point: { x: clientX, y: 0 }, event: { ...press, clientX } })
    const [gradient] = getColors(store.getState())
    return (gradient as GradientData).weights[0]
  })
  // The line is 200 pixels long. Two pixels still count as a click. At 20 the stop is at 10
  // percent, so the 2 pixels skipped before are included, and 260 would be 130 percent but is
  // clamped to 100.
  expect(weights).toEqual([0, 10, 100])
})
