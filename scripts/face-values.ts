// Prints what each property of a project's document is worth at a moment of the watch, and which commands are offered
// for a selection: face-values.ts PROJECT.json [HH:MM:SS [NAME …]]
import { readFileSync } from 'node:fs'
import type { Property } from '../share/types/property'
import { calculateExpression } from '../ui/data/expression/evaluate'
import { getExpressionResultList } from '../ui/data/expression/previewValues'
import { createTagGetter } from '../ui/data/expression/segments'
import { getTotalTimeInfo } from '../ui/data/time/totalTimeInfo'
import { readDocument } from '../ui/flow/project/projectDocument'
import { updateDataSources } from '../ui/store/dataSource'
import * as rules from '../ui/store/select/editRules'
import { getAllElements } from '../ui/store/select/face'
import { getDataSources } from '../ui/store/select/watchData'
import { loadSettings } from '../ui/store/setting'
import { makeStore } from '../ui/store/testStore'
import { loadScene } from '../ui/store/watchface/document'
import { changeCurrentElementsDone } from '../ui/store/watchface/selection'

const [file, time = '10:08:32', ...names] = process.argv.slice(2)
if (!file || !/^\d\d:\d\d:\d\d$/.test(time)) {
  console.error('usage: face-values PROJECT.json [HH:MM:SS [NAME …]]')
  process.exit(2)
}
const { document } = readDocument(readFileSync(file, 'utf8'), 'file:///')
const store = makeStore()
store.dispatch(loadSettings(document.settings))
store.dispatch(loadScene(document.scene))
store.dispatch(updateDataSources(getTotalTimeInfo(new Date(`2026-03-04T${time}`))))
const moment = getDataSources(store.getState())

const write = (line: string) => process.stdout.write(`${line}\n`)
for (const element of getAllElements(store.getState())) {
  write(`${element.name} (${element.type})`)
  for (const [key, category] of Object.entries(element.categories)) {
    for (const [name, property] of Object.entries(category?.properties ?? {}) as [string, Property][]) {
      const value = JSON.stringify(property.value)
      write(`  ${key}.${name}: ${value.slice(0, 80)}${describePreview(property)}`)
    }
  }
}

const elements = getAllElements(store.getState()).filter(({ name }) => names.includes(name))
store.dispatch(changeCurrentElementsDone({ elements: elements.map(({ id }) => id) }))
write(`\ncommands for ${names.join(', ') || 'no selection'}`)
for (const [name, isOffered] of Object.entries(rules)) {
  write(`  ${name.slice('canDo'.length)}: ${isOffered(store.getState()) ? 'yes' : 'no'}`)
}

/** What an expression adds or shows at the moment. */
function describePreview({ expression }: Property): string {
  if (Array.isArray(expression)) {
    return ` → ${getExpressionResultList(expression, moment)}`
  }
  const texts = typeof expression === 'object' ? Object.values(expression) : [expression]
  const results = texts.flatMap(text => (text ? calculateExpression(String(text), createTagGetter(moment)).value : []))
  return results.length > 0 ? ` → ${results.join(', ')}` : ''
}
