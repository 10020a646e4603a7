// Prints the templates of an element type as JSON, by name: node scripts/run.mjs scripts/element-template.ts TYPE
import type { Element } from '../share/types/element'
import * as clocks from '../ui/model/digitalClockTemplates'
import * as elements from '../ui/model/elementTemplates'
import * as progressBars from '../ui/model/progressBarTemplates'

const templates: [string, Element][] = Object.entries({ ...elements, ...clocks, ...progressBars })
const asked = process.argv[2]
const found = templates.filter(([name, template]) => template.type === asked || name === asked)

if (found.length > 0) {
  console.log(JSON.stringify(Object.fromEntries(found), null, 2))
} else {
  const types = new Set(templates.map(([, template]) => template.type))
  console.error(`usage: element-template.ts TYPE, one of ${[...types].join(', ')}`)
  process.exitCode = 2
}
