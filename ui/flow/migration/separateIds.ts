import type { Element } from '../../../share/types/element'
import { getUId } from '../../model/identifiers'
import type { StoredDocument } from './storedRecords'

/**
 * Layers are found by their ids, so a second one with the same id could neither be edited nor told from the first. It
 * gets an id of its own, with all that the document says about it. A record that needs no change stays the same.
 */
export function separateIds(stored: StoredDocument): StoredDocument {
  const [scene, ...others] = stored.scene
  const run: Run = { used: new Set(), copies: new Map() }
  const separated = separate(scene, run)
  if (separated === scene) {
    return stored
  }
  const styleGroups = stored.styleGroup?.styleGroups?.map(entry =>
    'elements' in entry
      ? { ...entry, elements: entry.elements.flatMap(id => [id, ...(run.copies.get(id) ?? [])]) }
      : entry,
  )
  const styleGroup = styleGroups && { styleGroup: { ...stored.styleGroup, styleGroups } }
  return { ...stored, scene: [separated, ...others], ...styleGroup }
}

type Run = {
  used: Set<string>
  /** The new ids by the one that they replace. */
  copies: Map<string, string[]>
}

function separate<Stored extends Element>(stored: Stored, run: Run): Stored {
  let element = stored
  if (run.used.has(stored.id)) {
    const id = getUId()
    run.copies.set(stored.id, [...(run.copies.get(stored.id) ?? []), id])
    element = replaceId(stored, stored.id, id)
  }
  // An element without an id gets one when it is completed.
  if (element.id) {
    run.used.add(element.id)
  }
  if (!stored.child) {
    return element
  }
  // Gaps in a list have been written as null.
  const parts = stored.child.filter(part => !!part)
  const child = parts.map(part => separate(part, run))
  for (const [at, { id: old }] of parts.entries()) {
    const { id } = child[at] as Element
    if (id !== old && !child.some(part => part.id === old)) {
      // The element's own id and condition stay, for it may have had the very same id.
      element = { ...replaceId(element, old, id), id: element.id, conditionalLine: element.conditionalLine }
    }
  }
  const isSame = child.length === stored.child.length && child.every((part, at) => part === parts[at])
  return isSame ? element : { ...element, child }
}

/** Masks and complications also name their parts. */
function replaceId<Stored extends Element>(element: Stored, old: string, id: string): Stored {
  const own = JSON.stringify({ ...element, name: undefined, child: undefined })
  return { ...element, ...JSON.parse(own, (_key, value) => (value === old ? id : value)) }
}
