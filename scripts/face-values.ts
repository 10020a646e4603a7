// Prints what each property of a project's document is worth at a moment of the watch, and which commands are offered
// for a selection: face-values.ts PROJECT.json [HH:MM:SS [NAME …]]
import { readFileSync } from 'node:fs'
import type { Property } from '../share/types/property'
import { calculateExpression } from '../ui/data/expression/evaluate'
import { convertNumber, getExpressionResultList } from '../ui/data/expression/previewValues'
import { createTagGetter } from '../ui/data/expression/segments'
import { getTotalTimeInfo } from '../ui/data/time/totalTimeInfo'
import { readDocument } from '../ui/flow/project/projectDocument'
import { updateDataSources } from '../ui/store/dataSource'
import { getComplicationData } from '../ui/store/select/complicationData'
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
const shorten = (value: unknown) => JSON.stringify(value)?.slice(0, 80)
for (const element of getAllElements(store.getState())) {
  const part = getComplicationData(store.getState(), element, { moment })
  write(`${element.name} (${element.type})${part ? ` → ${shorten(part.data)}` : ''}`)
  for (const [key, category] of Object.entries(element.categories)) {
    for (const [name, property] of Object.entries(category?.properties ?? {}) as [string, Property][]) {
      const preview = getPreview(property)
      write(`  ${key}.${name}: ${shorten(property.value)}${preview === undefined ? '' : ` → ${preview}`}`)
    }
  }
}

const elements = getAllElements(store.getState()).filter(({ name }) => names.includes(name))
store.dispatch(changeCurrentElementsDone({ elements: elements.map(({ id }) => id) }))
write(`\ncommands for ${names.join(', ') || 'no selection'}`)
for (const [name, isOffered] of Object.entries(rules).filter(([name]) => name.startsWith('canDo'))) {
  write(`  ${name.slice('canDo'.length)}: ${isOffered(store.getState()) ? 'yes' : 'no'}`)
}

/** What a preview shows for a value that follows the watch. */
function getPreview({ value, expression }: Property): unknown {
  if (Array.isArray(expression)) {
    return getExpressionResultList(expression, moment)
  }
  if (expression && typeof expression === 'object') {
    const numbers = value as Record<string, number>
    return Object.entries(expression).map(([key, text]) => `${key} ${convert(numbers[key], text)}`)
  }
  if (typeof value === 'number') {
    return expression && convert(value, expression)
  }
  // A colour's expression adds to its opacity, in per cent.
  return expression && `+ ${calculateExpression(expression, createTagGetter(moment)).value}`
}

function convert(value = 0, expression?: string): number {
  return convertNumber({ value, expression }, moment)
}
