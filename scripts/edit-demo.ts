// Edits a small scene, one property after the other, and prints all that has changed with it:
// node scripts/run.mjs scripts/edit-demo.ts ['[["arc", "arc", "sweepAngle", 120], …]']
// An edit names the element, the category, the property and the new value.
import { createNextState } from '@reduxjs/toolkit'
import type { Element, Scene } from '../share/types/element'
import type { Property } from '../share/types/property'
import type { PropertyUpdateInfo } from '../share/types/propertyChange'
import { updateArcElementProperty } from '../ui/model/edits/circularEdits'
import { updatePropertyInfo } from '../ui/model/edits/propertyUpdates'
import { setPosition } from '../ui/model/geometry/elementPlacement'
import { addChildElement, newGroup, newScene } from '../ui/model/scene/sceneTree'
import { ArcElement, RoundRectElement } from '../ui/model/templates/elementTemplates'
import { createNewElement } from '../ui/model/templates/newElement'
import { getChildrenElements, getElement } from '../ui/model/tree/sceneLookup'

const edits: unknown[][] = JSON.parse(process.argv[2] ?? 'null') ?? [
  ['group', 'dimension', 'width', 600],
  ['card', 'dimension', 'height', 60],
  ['arc', 'arc', 'sweepAngle', 90],
  ['group', 'rotate', 'rotation', 30],
  ['group', 'rotate', 'pivot', { x: 0, y: 0 }],
]

let scene = makeScene()
for (const [id, category, propName, propValue] of edits) {
  const info = { id, category, propName, propValue } as PropertyUpdateInfo
  const before = scene
  scene = createNextState(scene, draft => {
    const isArc = getElement(draft, info.id).drawType === 'Arc'
    if (isArc && category === 'arc') {
      updateArcElementProperty(draft, info)
    } else {
      updatePropertyInfo(draft, info)
    }
  })
  console.log(`\n${id}: ${category}.${propName} := ${show(propValue)}`)
  for (const element of getChildrenElements(before)) {
    printDifferences(element, getElement(scene, element.id))
  }
}

function makeScene(): Scene {
  const root = newScene()
  const children = Object.entries({ card: RoundRectElement, arc: ArcElement }).map(([id, template], index) => {
    const element = { ...createNewElement(template), id, name: id }
    setPosition(element, { x: 40 + index * 200, y: 50 })
    addChildElement(root, element)
    return element
  })
  Object.assign(newGroup(children, root), { id: 'group', name: 'group' })
  return root
}

function printDifferences(before: Element, after: Element): void {
  for (const [category, { properties }] of Object.entries(before.categories)) {
    const changed = after.categories[category as keyof Element['categories']]?.properties as Record<string, Property>
    for (const [name, property] of Object.entries(properties as Record<string, Property>)) {
      const [from, to] = [show(property.value), show(changed[name]?.value)]
      if (from !== to) {
        console.log(`  ${before.name.padEnd(8)}${`${category}.${name}`.padEnd(24)}${from} → ${to}`)
      }
    }
  }
}

/** Two decimals are enough to read. */
function show(value: unknown): string {
  return JSON.stringify(value, (_key, item) => (typeof item === 'number' ? Math.round(item * 100) / 100 : item))
}
