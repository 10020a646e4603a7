import type { Element } from '../../../share/types/element'
import { deepClone } from '../../../share/util/objects'
import { TOTAL_SECONDS } from '../../data/time/timeOfDay'
import { createBarId } from '../conditionalLines/conditionalLineBars'
import { getUId, splitExtension } from '../identifiers'
import { modelServices } from '../services'

/** Whether a new element is named after its file or numbered. */
export type LayerNaming = 'File' | 'Number'

/**
 * The first step of every maker: a copy of the template that is visible all day.
 * A number follows the template's name, a text replaces it.
 */
export function createNewElement<Template extends Element>(
  template: Template,
  hidden?: boolean,
  suffix?: number | string,
  hiddenOnAod?: boolean,
): Template {
  const element = deepClone(template)
  if (suffix !== undefined) {
    element.name = typeof suffix === 'number' ? `${element.name} ${suffix}` : suffix
  }
  giveIdentity(element)
  if (hidden !== undefined) {
    element.visible = !hidden
  }
  if (hiddenOnAod !== undefined) {
    element.visibleOnAOD = !hiddenOnAod
  }
  return element
}

/** Gives a template's copy an id and makes it visible all day. */
export function giveIdentity(element: Element): void {
  const id = getUId()
  element.id = id
  element.conditionalLine.id = id
  showAllDay(element)
}

export function showAllDay({ id, conditionalLine }: Element): void {
  conditionalLine.timeItems.push({ id, barId: createBarId(conditionalLine.timeItems), start: 0, end: TOTAL_SECONDS })
}

export function getNextElementIndex(counterKey: string): number {
  checkElementIndexValidation(counterKey)
  const next = getCounter(counterKey)
  modelServices.nameCounters[counterKey] = next + 1
  return next
}

export function clearElementIndex(): void {
  for (const counterKey of Object.keys(modelServices.nameCounters)) {
    modelServices.nameCounters[counterKey] = 0
  }
}

/** Sets the counters of names, so that new elements are numbered after those of a loaded scene. */
export function loadElementIndex(scene: Element): void {
  for (const child of scene.child ?? []) {
    loadElementIndex(child)
    getNextElementIndex(child.type)
  }
}

export function checkElementIndexValidation(counterKey: string): void {
  const next = getCounter(counterKey)
  if (!next || next >= Number.MAX_SAFE_INTEGER) {
    modelServices.nameCounters[counterKey] = 1
  }
}

export function getSuffix(counterKey: string, fileName: string, layerNaming: LayerNaming): number | string {
  return layerNaming === 'Number' ? getNextElementIndex(counterKey) : splitExtension(fileName).base
}

const getCounter = (counterKey: string): number => modelServices.nameCounters[counterKey] ?? 0
