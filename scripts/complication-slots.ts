// Prints a new complication slot of every shape and edge position: complication-slots.ts [SHAPE or POSITION]
// For each of its types: the layouts, * for the current one, ( ) for those switched off, and where their parts lie.
import type { ComplicationSlot, ComplicationSlotType, EdgePosition, Element } from '../share/types/element'
import { edgePositions } from '../ui/model/complications/complicationLayoutParts'
import { createComplicationSlotElement } from '../ui/model/complications/complicationSlots'
import { ComplicationSlotSupportedType } from '../ui/model/complications/complicationTypes'
import { initGroupProperty } from '../ui/model/complications/groupSetup'
import { getPlacement } from '../ui/model/geometry/elementMatrices'
import { addChildElement, newScene } from '../ui/model/scene/sceneTree'
import { DefaultBitmapFont, DefaultFont } from '../ui/model/templates/properties'

const fonts = { ttf: DefaultFont, bitmap: DefaultBitmapFont }
const shapes = Object.keys(ComplicationSlotSupportedType) as ComplicationSlotType[]
const kinds = shapes.flatMap<{ shape: ComplicationSlotType; position?: EdgePosition }>(shape =>
  shape === 'edge' ? edgePositions.map(position => ({ shape, position })) : [{ shape }],
)

const asked = process.argv[2]
const wanted = kinds.filter(({ shape, position }) => !asked || shape === asked || position === asked)
for (const { shape, position } of wanted) {
  const scene = newScene()
  const slot = createComplicationSlotElement(shape, fonts, false, position)
  addChildElement(scene, slot, !position)
  initGroupProperty(scene, slot)
  printSlot(slot)
}
if (wanted.length === 0) {
  console.error(`usage: complication-slots.ts [${[...shapes, ...edgePositions].join(' | ')}]`)
  process.exitCode = 2
}

function printSlot(slot: ComplicationSlot): void {
  console.log(`\n${slot.name}: ${describeBox(slot)}`)
  console.log(`  shows ${slot.child.map(part => part.name).join(', ')}`)
  for (const type of slot.complicationTypeOrder) {
    const info = slot.complicationTypes[type]
    console.log(`  ${markOff(type, info?.activated)}`)
    for (const [name, { activated, elements }] of Object.entries(info?.layouts ?? {})) {
      const label = `${info?.currentLayout === name ? '*' : ' '} ${markOff(name, activated)}`
      const parts = elements.map(part => `${part.name} ${describeBox(part)}`)
      console.log(`  ${label.padEnd(26)}${parts.join('; ') || 'empty'}`)
    }
  }
}

function markOff(name: string, activated = false): string {
  return activated ? name : `(${name})`
}

function describeBox(element: Element): string {
  const { position, width, height } = getPlacement(element)
  const [x, y, w, h] = [position.x, position.y, width, height].map(value => Math.round(value * 10) / 10)
  return `${w} x ${h} at ${x}, ${y}`
}
