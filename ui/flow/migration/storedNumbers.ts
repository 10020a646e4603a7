import type { Element } from '../../../share/types/element'
import { getOwn, isRecord } from '../../../share/util/objects'
import { BAR_LISTS } from '../../model/conditionalLines/conditionalLineBars'
import { BaseElement } from '../../model/templates/elementTemplate'
import { getTemplate } from './completeElement'

const BARS = Object.fromEntries(Object.values(BAR_LISTS).map(list => [list, [{ start: 0, end: 0 }]]))

/** The numbers of the element alone, not those of its children. */
export const withElementNumbers = (stored: Element): Element =>
  withNumbers(stored, { ...(getTemplate(stored) ?? BaseElement), child: undefined, conditionalLine: BARS })

/**
 * Texts become numbers wherever the template has a number. A text would be joined where a number is added: a layer at
 * "10" that moves by 5 would stand at 105. A record without such texts stays the same.
 */
export function withNumbers<Stored>(stored: Stored, template: unknown): Stored {
  if (typeof template === 'number') {
    const isNumber = typeof stored === 'string' && stored.trim() !== '' && Number.isFinite(Number(stored))
    return isNumber ? (Number(stored) as Stored) : stored
  }
  if (Array.isArray(stored) && Array.isArray(template) && template.length === 1) {
    const items = stored.map(item => withNumbers(item, template[0]))
    return items.some((item, at) => item !== stored[at]) ? (items as Stored) : stored
  }
  if (!isRecord(stored) || !isRecord(template)) {
    return stored
  }
  let record = stored
  for (const key of Object.keys(template)) {
    const value = getOwn(stored, key)
    const read = withNumbers(value, template[key])
    if (read !== value) {
      record = { ...record, [key]: read }
    }
  }
  return record
}
