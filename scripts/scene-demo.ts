// Builds a small scene and prints it before and after each change: scene-demo.ts
// The last column is what an element covers on the face. Only the turn may change it.
import type { ContainerElement, Element } from '../share/types/element'
import { initGroupProperty } from '../ui/model/complications/groupSetup'
import {
  createDrawElement,
  createNewAnalogClockElement,
  createNewAnalogHandsElement,
} from '../ui/model/creation/elementMakers'
import { createNewDigitalClockElement } from '../ui/model/creation/textMakers'
import { updateElementMatrixPropertyValue } from '../ui/model/geometry/containerBounds'
import { getPlacement } from '../ui/model/geometry/elementMatrices'
import { setPosition, turnBy } from '../ui/model/geometry/elementPlacement'
import { getAbsolutePoints, getOutBound } from '../ui/model/geometry/geometry'
import { addChildElement, newGroup, newScene, ungroupElement } from '../ui/model/scene/sceneTree'
import { MaskElement } from '../ui/model/templates/elementTemplates'
import { DefaultBitmapFont, DefaultFont } from '../ui/model/templates/properties'

const scene = newScene()

const [ellipse, rectangle, arc] = (['Ellipse', 'Rectangle', 'Arc'] as const).map((drawType, index) => {
  const shape = createDrawElement(drawType, false, true)
  addChildElement(scene, shape)
  setPosition(shape, { x: 20 + index * 130, y: 30 + index * 15 })
  return shape
}) as [Element, Element, Element]

const hands = (['analogHandHour', 'analogHandMin', 'analogHandSec'] as const).map((type, index) => {
  const fileName = `${type}.png`
  const size = { w: 12, h: 120 + index * 30 }
  const hand = createNewAnalogHandsElement({ type, path: fileName, fileName, size, isAod: false, layerNaming: 'File' })
  addChildElement(scene, hand, true)
  return hand
})
const clock = createNewAnalogClockElement(scene, hands)

const fonts = { ttf: DefaultFont, bitmap: DefaultBitmapFont }
const digits = createNewDigitalClockElement(['hh_1', 'hh_10'], fonts) as ContainerElement
addChildElement(scene, digits, true)
initGroupProperty(scene, digits)

newGroup([rectangle, arc], scene, { type: 'mask', defaultElement: MaskElement, newBoundsElements: [rectangle] })
print('a new scene')

const group = newGroup([ellipse, clock], scene)
print('the ellipse and the clock in a group')

turnBy(group, 30)
updateElementMatrixPropertyValue(group)
print('the group turned by 30 degrees')

ungroupElement(scene, group)
print('ungrouped again')

function print(title: string): void {
  console.log(`\n${title}\n${'layer'.padEnd(26)}${'position'.padEnd(18)}${'size'.padEnd(16)}turned  covers`)
  printChildren(scene, 0)
}

/** The front-most first, like the layer panel. */
function printChildren(container: Element, depth: number): void {
  for (const child of container.child?.toReversed() ?? []) {
    const { position, width, height, rotation } = getPlacement(child)
    const { minX, minY, w, h } = getOutBound(getAbsolutePoints(child))
    const columns = [
      `${'  '.repeat(depth)}${child.name}`.padEnd(26),
      `${show(position.x)}, ${show(position.y)}`.padEnd(18),
      `${show(width)} x ${show(height)}`.padEnd(16),
      show(rotation).padEnd(8),
      `${show(minX)}, ${show(minY)} to ${show(minX + w)}, ${show(minY + h)}`,
    ]
    console.log(columns.join(''))
    printChildren(child, depth + 1)
  }
}

function show(value: number): string {
  return String(Math.round(value * 10) / 10 + 0)
}
