import { isDefined } from '../../../share/util/lists'
import { createDocumentSelector } from '../createDocumentSelector'
import type { RootState } from '../rootReducer'
import { getAllAncestorsOfSelectedElements, getSceneStructure } from '../watchface/sceneSelectors'
import { getIsLayerSearching } from './editor'
import { getElementById, searchTree } from './face'
import { isSelectedElement } from './selection'

/** One line of the layer list. */
export type LayerRow = {
  id: string
  /** The number of steps by which the row is indented. */
  depth: number
  /** The number of containers around the layer, and its place among the children of the nearest. */
  level: number
  position: number
  siblings: number
}

/** The further steps of a layer in a clipped container, which leave room for the mark of the mask. */
const DEPTH_OF_CLIPPED = 4

const getTreeRows = createDocumentSelector(
  [(state: RootState) => getSceneStructure(state.watchface.present)],
  ({ places, parents, closed, masks }): readonly LayerRow[] => {
    const ids = [...places.keys()]
    const siblings = countChildren(parents)
    const positions: number[] = []
    // The rows by the places of their layers. The scene comes first, and is no row.
    const rows: (LayerRow | undefined)[] = [{ id: '', depth: -1, level: -1, position: 0, siblings: 0 }]
    for (let place = 1; place < ids.length; place++) {
      const parent = parents[place] as number
      const container = rows[parent]
      const position = (positions[parent] ?? 0) + 1
      positions[parent] = position
      const isClipped = masks.has(ids[parents[parent] as number] ?? '')
      rows[place] =
        container && !closed.has(container.id)
          ? {
              id: ids[place] as string,
              depth: container.depth + 1 + (isClipped ? DEPTH_OF_CLIPPED : 0),
              level: container.level + 1,
              position,
              siblings: siblings[parent] as number,
            }
          : undefined
    }
    return rows.slice(1).filter(isDefined)
  },
)

function countChildren(parents: readonly number[]): number[] {
  const counts: number[] = []
  for (const parent of parents.slice(1)) {
    counts[parent] = (counts[parent] ?? 0) + 1
  }
  return counts
}

const getFoundRows = createDocumentSelector([searchTree], (ids): readonly LayerRow[] =>
  ids.map((id, index) => ({ id, depth: 0, level: 0, position: index + 1, siblings: ids.length })),
)

/** The rows from the top, without the content of closed containers. A search shows the layers that it finds alone. */
export const getLayerRows = (state: RootState): readonly LayerRow[] =>
  getIsLayerSearching(state) ? getFoundRows(state) : getTreeRows(state)

/** The closed containers that hide a selected layer. */
export const getContainersToOpen = (state: RootState): readonly string[] =>
  getAllAncestorsOfSelectedElements(state.watchface.present).filter(
    id => getElementById(state, id).collapse && !isSelectedElement(state, id),
  )
