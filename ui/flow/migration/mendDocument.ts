import type { Element } from '../../../share/types/element'
import type { ProjectDocument } from '../../../share/types/projectDocument'
import { deepClone, getOwn, isRecord, isTree, type Tree } from '../../../share/util/objects'
import { BackgroundElement } from '../../model/templates/documentTemplates'
import { BaseElement } from '../../model/templates/elementTemplate'
import { getTemplate } from './completeElement'
import { getLayouts } from './migrateElements'
import { withElementNumbers } from './storedNumbers'

/**
 * What a file can do without: a part of a slot has no tap, an outline no gradient until one is chosen, and an old
 * background no way to move.
 */
const OPTIONAL = ['action', 'colorType', 'gradientColors', 'movement', 'hourItem', 'event']

/**
 * Puts those of the template in the place of names, categories, properties and lists of bars that a damaged file has
 * lost: nothing can be drawn without. False where none is lost; then nothing has changed.
 */
export function mendDocument(document: ProjectDocument): boolean {
  const isMended = mendRecord(document, { background: [deepClone(BackgroundElement)] })
  const areMended = document.background.map(ground => mendRecord(ground, BackgroundElement))
  // The others may be of an older form: only the first scene is shown, and brought up.
  return [isMended, ...areMended, ...document.scene.slice(0, 1).map(mendElement)].includes(true)
}

function mendElement(element: Element): boolean {
  const { categories, conditionalLine, name } = getTemplate(element) ?? BaseElement
  Object.assign(element, withElementNumbers(element))
  const isNamed = typeof element.name === 'string'
  if (!isNamed) {
    element.name = name
  }
  const isMended = mendRecord(element, { categories, conditionalLine }) || !isNamed
  const parts = [...(element.child ?? []), ...getLayouts(element).flatMap(({ elements }) => elements)]
  return parts.map(mendElement).includes(true) || isMended
}

function mendRecord(record: object, template: object): boolean {
  const stored = record as Tree
  let isMended = false
  for (const [key, wanted] of Object.entries(template)) {
    const own = getOwn(stored, key)
    // Values have many forms.
    if (!isTree(wanted) || key === 'value' || (own === undefined && OPTIONAL.includes(key))) {
      continue
    }
    if (!isTree(own) || Array.isArray(own) !== Array.isArray(wanted)) {
      stored[key] = deepClone(wanted)
      isMended = true
    } else if (isRecord(own) && mendRecord(own, wanted)) {
      isMended = true
    }
  }
  return isMended
}
