import { deepClone } from '../../share/util/objects'

/** A deep copy. With a new id, everything in it that names the record by its old one follows. */
export function clone<Item extends { id: string }>(record: Item, newId?: string): Item {
  if (newId === undefined || !record.id) {
    return deepClone(record)
  }
  return JSON.parse(JSON.stringify(record).replaceAll(record.id, newId))
}
