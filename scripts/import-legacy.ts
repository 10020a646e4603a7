// Prints the layers that a face of the earlier designer becomes, and what of it was skipped:
// node scripts/run.mjs scripts/import-legacy.ts watchface.xml
import { readFileSync } from 'node:fs'
import path from 'node:path'
import { DOMParser } from '@xmldom/xmldom'
import type { Element } from '../share/types/element'
import { makeQVNSceneData } from '../ui/flow/import/legacyFace'
import { getPlacement } from '../ui/model/geometry/elementMatrices'

const [file] = process.argv.slice(2)
if (!file) {
  console.error('usage: import-legacy.ts watchface.xml')
  process.exit(2)
}
const skipped: string[] = []
console.info = (...values) => void skipped.push(values.join(' '))
Object.assign(globalThis, { DOMParser })

const { group, bitmapFonts } = makeQVNSceneData(readFileSync(file, 'utf8'), path.basename(file), {})
printElement(group, 0)
console.log(`fonts: ${Object.keys(bitmapFonts).join(', ') || 'none'}`)
// No image was copied, so that each would be told as missing.
const lines = skipped.filter(line => !line.startsWith('convert to OLZ resource:'))
console.log(['skipped:', ...lines].join('\n  '))

/** Prints an element and its children in the order in which they are drawn. */
function printElement(element: Element, depth: number): void {
  const { position, width, height } = getPlacement(element)
  const place = `${position.x.toFixed(1)}, ${position.y.toFixed(1)}`
  const columns = [`${'  '.repeat(depth)}${element.name}`.padEnd(30), element.type.padEnd(18), place.padEnd(16)]
  console.log(`${columns.join('')}${width} x ${height}${element.visible ? '' : '  hidden'}`)
  for (const child of element.child ?? []) {
    printElement(child, depth + 1)
  }
}
