// Prints the templates of an element type as JSON, by name: node scripts/run.mjs scripts/element-template.ts TYPE
// The templates of complication slots also go by the slot's shape or edge position.
import type { ComplicationSlotType, Element } from '../share/types/element'
import { edgePositions } from '../ui/model/complications/complicationLayoutParts'
import { getSlotElement } from '../ui/model/complications/complicationSlotTemplates'
import { ComplicationSlotSupportedType } from '../ui/model/complications/complicationTypes'
import * as clocks from '../ui/model/templates/digitalClockTemplates'
import * as elements from '../ui/model/templates/elementTemplates'
import * as progressBars from '../ui/model/templates/progressBarTemplates'

const shapes = Object.keys(ComplicationSlotSupportedType) as ComplicationSlotType[]
const templates: [string, Element][] = [
  ...Object.entries({ ...elements, ...clocks, ...progressBars }),
  ...shapes.map<[string, Element]>(shape => [shape, getSlotElement(shape)]),
  ...edgePositions.map<[string, Element]>(position => [position, getSlotElement('edge', position)]),
]
const asked = process.argv[2]
const found = templates.filter(([name, template]) => template.type === asked || name === asked)

if (found.length > 0) {
  console.log(JSON.stringify(Object.fromEntries(found), null, 2))
} else {
  const types = new Set(templates.map(([, template]) => template.type))
  console.error(`usage: element-template.ts TYPE, one of ${[...types].join(', ')}`)
  process.exitCode = 2
}
