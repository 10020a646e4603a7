import type { Element } from '../../../share/types/element'
import type { ProjectDocument } from '../../../share/types/projectDocument'
import { deepClone, getOwn, isRecord, isTree, type Tree } from '../../../share/util/objects'
import { BackgroundElement } from '../../model/templates/documentTemplates'
import { BaseElement } from '../../model/templates/elementTemplate'
import { textEffects } from '../../model/texts/textEffects'
import { getTemplate } from './completeElement'
import { getLayouts } from './migrateElements'
import { withElementNumbers } from './storedNumbers'

/**
 * Records that a file can do without: a part of a slot has no tap, an outline no gradient until one is chosen, and an
 * old background no way to move.
 */
const OPTIONAL = ['action', 'colorType', 'gradientColors', 'movement', 'hourItem', 'event']

/**
 * Names, categories, properties, numbers and lists of bars that a damaged file has lost come from the template: nothing
 * can be drawn without them. False where none is lost; then nothing has changed.
 */
export function mendDocument(document: ProjectDocument): boolean {
  const isMended = mendRecord(document, { background: [deepClone(BackgroundElement)] })
  const areMended = document.background.map(ground => mendRecord(ground, BackgroundElement))
  // Only the first scene is shown and brought up. The others may be of an older form.
  return [isMended, ...areMended, ...document.scene.slice(0, 1).map(mendElement)].includes(true)
}

function mendElement(element: Element): boolean {
  const { categories, conditionalLine, name } = getTemplate(element) ?? BaseElement
  Object.assign(element, withElementNumbers(element))
  const isNamed = typeof element.name === 'string'
  if (!isNamed) {
    element.name = name
  }
  const areMended = mendRecord(element, { categories, conditionalLine })
  // The template of a text has no effect, so each kind of effect has its own.
  const effect = element.categories.textAppearance?.properties.effect.value
  const isEffectMended = !!effect && mendRecord(effect, getOwn(textEffects, effect.type) ?? {})
  const parts = [...(element.child ?? []), ...getLayouts(element).flatMap(({ elements }) => elements)]
  return parts.map(mendElement).includes(true) || areMended || isEffectMended || !isNamed
}

function mendRecord(record: object, template: object): boolean {
  const stored = record as Tree
  let isMended = false
  for (const [key, wanted] of Object.entries(template)) {
    const own = getOwn(stored, key)
    if (own === undefined && OPTIONAL.includes(key)) {
      continue
    }
    if (isLost(key, own, wanted)) {
      stored[key] = deepClone(wanted)
      isMended = true
    } else if (isRecord(own) && isRecord(wanted) && mendRecord(own, wanted)) {
      isMended = true
    }
  }
  return isMended
}

/** A `value` may have another form than the template's. A number that was none has been written as null. */
function isLost(key: string, own: unknown, wanted: unknown): boolean {
  if (!isTree(wanted)) {
    return typeof wanted === 'number' && own === null
  }
  return key !== 'value' && (!isTree(own) || Array.isArray(own) !== Array.isArray(wanted))
}
