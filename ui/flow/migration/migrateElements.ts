import type { ContainerElement, Element, Scene } from '../../../share/types/element'
import { setDeepValue } from '../../../share/util/objects'
import { updateContainerBounds } from '../../model/geometry/containerBounds'
import { findPath } from '../../model/tree/sceneIndex'
import { completeElement } from './completeElement'
import type { Change, MigrationReason } from './elementRules'
import { type FontFindings, updateFonts } from './fonts'
import type { FormatChange } from './formatChanges'
import { withElementNumbers } from './storedNumbers'
import type { ComplicationGroup } from './storedRecords'

type Run = {
  changes: readonly FormatChange[]
  fonts: FontFindings
  reasons: Set<MigrationReason>
  moved: Set<Element>
  /** Containers in which something has moved or gone. */
  containers: ContainerElement[]
}

/** Brings a scene up by the given changes. It uses up the stored records. */
export function migrateScene(
  stored: Scene,
  changes: readonly FormatChange[],
  fonts: FontFindings,
): { scene: Scene; reasons: Set<MigrationReason> } {
  const run: Run = { changes, fonts, reasons: new Set(), moved: new Set(), containers: [] }
  const scene = migrateElement(stored, run) as Scene
  // Damaged documents may have several elements with one id, of which only the first can be found.
  const found = run.containers.filter(container => findPath(scene, container.id)?.at(-1) === container)
  updateContainerBounds(found, scene)
  return { scene, reasons: run.reasons }
}

/** Undefined for an element that the application no longer has. */
function migrateElement(file: Element, run: Run, parent?: Element): Element | undefined {
  const stored = withElementNumbers(file)
  const gone = run.changes.find(({ removed }) => removed?.isGone(stored))?.removed
  if (gone) {
    run.reasons.add(gone.reason)
    return undefined
  }
  const changes = run.changes.flatMap(({ rules = [] }) => rules.flatMap(rule => rule(stored)))
  updateFonts(stored, run.fonts)
  for (const layout of getLayouts(stored)) {
    layout.elements = migrateList(layout.elements, run)
  }
  const { child = [] } = stored
  stored.child &&= migrateList(child, run, stored)
  const hasChanged =
    stored.child && (stored.child.length < child.length || stored.child.some(part => run.moved.has(part)))

  const element = completeElement(isClock(parent) ? stored : replaceElement(stored, run))
  applyChanges(element, changes, run)
  if (hasChanged) {
    run.containers.push(element as ContainerElement)
  }
  return element
}

const migrateList = (elements: readonly Element[], run: Run, parent?: Element): Element[] =>
  elements.flatMap(element => migrateElement(element, run, parent) ?? [])

/** The hands of a clock keep their types, by which the watch tells them. */
const isClock = (element?: Element): boolean => element?.type === 'analogClock'

/** The parts that a complication keeps for each of its layouts, in both forms of complications. */
export function getLayouts(stored: Element): { elements: Element[] }[] {
  const { layouts } = stored as unknown as ComplicationGroup
  const types = [{ layouts }, ...Object.values(stored.complicationTypes ?? {})]
  return types
    .flatMap(type => Object.values(type?.layouts ?? {}))
    .filter((layout): layout is { elements: Element[] } => Array.isArray(layout?.elements))
}

function replaceElement(stored: Element, run: Run): Element {
  const replaced = run.changes.find(change => change.replaced?.types.includes(stored.type))?.replaced
  if (!replaced) {
    return stored
  }
  run.reasons.add(replaced.reason)
  return replaced.replace(stored)
}

function applyChanges(element: Element, changes: readonly Change[], run: Run): void {
  for (const { path, value, reason } of changes) {
    if (!setDeepValue(element, path, value)) {
      continue
    }
    if (reason) {
      run.reasons.add(reason)
    }
    if (path.includes('placement')) {
      run.moved.add(element)
    }
  }
}
