import type { Category } from '../../../share/types/category'
import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import { getOwn, type KeyPath } from '../../../share/util/objects'
import { getCategoryOf, getProperty } from '../../model/elements/elementProperties'
import { NoneAction } from '../../model/elements/tapActions'
import { splitExtension } from '../../model/identifiers'

/** Visible changes that the designer is told of before an old project opens. */
export type MigrationReason = 'component' | 'lottie' | 'removeHR' | 'complicationToSlot'

/** A value for a place in an element. Elements without that place don't get it. */
export type Change = { path: KeyPath; value: unknown; reason?: MigrationReason }
export type Rule = (element: Element) => Change[]

export function nameImage(element: Element): Change[] {
  const category = getCategoryOf(element, 'image') as (Category & { display?: string }) | undefined
  const fields = { display: 'Image Appearance', visibility: true }
  return Object.entries(fields)
    .filter(([key]) => category?.[key as keyof typeof fields] !== undefined)
    .map(([key, value]) => ({ path: ['categories', 'image', key], value }))
}

const DIRECTIONS: Record<string, string> = { clockwise: 'CW', counterclockwise: 'CCW' }

export function shortenDirections(element: Element): Change[] {
  const places = { rotation: 'direction', rotate: 'movementDirection', range: 'movementDirection' }
  return Object.entries(places).flatMap(([category, property]) =>
    set(category, { [property]: translate(DIRECTIONS, read(element, category, property)) }),
  )
}

/** The box of a curved text was that of the straight one. Now it is that of the curve, about the same middle. */
export function fitCurvedText(element: Element): Change[] {
  const curve = readNumbers(element, 'curvedText', 'width', 'height')
  const box = readNumbers(element, 'dimension', 'width', 'height')
  const position = read<Point>(element, 'placement', 'position')
  if (read(element, 'curvedText', 'enabled') !== true || !curve || !box || !position) {
    return []
  }
  const [width = 0, height = 0] = curve
  const [oldWidth = 0, oldHeight = 0] = box
  const moved = { x: position.x + (oldWidth - width) / 2, y: position.y + (oldHeight - height) / 2 }
  return [...set('placement', { position: moved }, 'component'), ...set('dimension', { width, height }, 'component')]
}

export function setCurve(element: Element): Change[] {
  if (!getCategoryOf(element, 'curvedText')) {
    return []
  }
  const direction = read<{ type: string }>(element, 'curvedText', 'direction')?.type
  return [
    ...setCenter('curvedText', 'center', readNumbers(element, 'curvedText', 'width', 'height')),
    ...set('curvedText', { startAngle: translate({ CW: 180, CCW: 0 }, direction), sweepAngle: 360 }),
  ]
}

/** Image sequences played for ever or at a moment; the moment has become a setting of its own. */
export function addTrigger(element: Element): Change[] {
  const repeat = read<string>(element, 'animation', 'repeat')
  if (repeat === undefined) {
    return []
  }
  const isEndless = repeat === 'forever'
  return set('trigger', { play: isEndless ? 'visible' : repeat, autoReplay: isEndless }, 'component')
}

/** The track of a circular bar was its box. A linear bar has kept the box of its circle. */
export function addCircle(element: Element): Change[] {
  if (!getCategoryOf(element, 'range')) {
    return []
  }
  const isCircular = read(element, 'progressBarType', 'barType') === 'circular'
  const dimension = isCircular ? element.categories.dimension : element.cachedDimension
  const source = { categories: { dimension } } as Element
  const size = readNumbers(source, 'dimension', 'width', 'height')
  const [circularWidth, circularHeight] = size ?? []
  const circularLink = read<boolean>(source, 'dimension', 'link')
  return [
    ...set('range', { circularWidth, circularHeight, circularLink }, 'component'),
    ...setCenter('range', 'circularCenter', size),
  ]
}

/** Watch faces can't measure the heart rate any more. */
export function removeHeartRate(element: Element): Change[] {
  const isMeasuring = read(element, 'action', 'actionType') === 'measureHeartRate'
  return isMeasuring ? set('action', { enabled: false, actionType: 'none', action: { ...NoneAction } }, 'removeHR') : []
}

export function raiseSweepFrequency(element: Element): Change[] {
  const frequency = read<string>(element, 'rotation', 'sweepFrequency')
  return set('rotation', { sweepFrequency: translate({ 3: '5', 7: '10' }, frequency) })
}

export function isVectorAnimation(element: Element): boolean {
  const file = read<string>(element, 'multimedia', 'multimedia')
  return splitExtension(String(file ?? '')).extension.toLowerCase() === '.json'
}

/** Rings of marks were all made for a face of this size. */
export function setIndexBase(element: Element): Change[] {
  const path = ['categories', 'index', 'properties', 'baseSize']
  return getCategoryOf(element, 'index') ? [{ path, value: { value: { w: 450, h: 450 } } }] : []
}

/** Puts the centre into the middle of a box of that size. */
function setCenter(category: string, name: string, size: readonly number[] | undefined): Change[] {
  const [width, height] = size?.map(length => length / 2) ?? []
  return set(category, { [`${name}X`]: width, [`${name}Y`]: height }, 'component')
}

function read<Value>(element: Element, category: string, property: string): Value | undefined {
  return (getProperty(element, category, property)?.value ?? undefined) as Value | undefined
}

/** Undefined where one of them is no number. */
function readNumbers(element: Element, category: string, ...properties: string[]): number[] | undefined {
  const numbers = properties.map(property => read<number>(element, category, property))
  return numbers.every(number => typeof number === 'number') ? numbers : undefined
}

/** The values for the properties of a category. An undefined value changes nothing. */
function set(category: string, values: Record<string, unknown>, reason?: MigrationReason): Change[] {
  return Object.entries(values)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => ({ path: ['categories', category, 'properties', name, 'value'], value, reason }))
}

function translate<Value>(table: Record<string, Value>, stored: string | undefined): Value | undefined {
  return stored === undefined ? undefined : getOwn(table, stored)
}
