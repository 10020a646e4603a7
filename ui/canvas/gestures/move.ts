import type { Point } from '../../../share/types/geometry'
import { getAbsolutePoints } from '../../model/geometry/geometry'
import { runUndoable } from '../../store/dispatchUndoable'
import type { AppStore } from '../../store/rootReducer'
import { getSelectedElements, getSelectedIds } from '../../store/select/selection'
import {
  getSnapLines,
  getSnapTargets,
  NO_TARGETS,
  NOT_SNAPPED,
  type Snapped,
  type SnapTargets,
  snapWay,
} from '../geometry/snapping'
import { finishPlacing, getMovedBox, placeElements } from './placeElements'
import type { Gesture } from './runGesture'
import type { Stage } from './stage'

/** Lets the selected elements stick to the pointer, and their edges to those of others. */
export function moveSelected({ store, draw }: Stage): Gesture {
  const ids = getSelectedIds(store.getState())
  const targets = getSnapTargets(store.getState())
  const last = new Map<string, Snapped>()
  return {
    move({ way }) {
      placeElements(store, ids, element => {
        const snapped = snapWay(getAbsolutePoints(element), way, targets, last.get(element.id) ?? NOT_SNAPPED)
        last.set(element.id, snapped)
        return { rect: getMovedBox(element, snapped.way) }
      })
      if (targets !== NO_TARGETS) {
        const corners = getSelectedElements(store.getState()).flatMap(getAbsolutePoints)
        draw('snap', toPath(getSnapLines(corners, targets)))
      }
    },
    end() {
      draw('snap', '')
      finishPlacing(store, ids)
    },
  }
}

/** Moves the selection by an arrow key. Repeated moves of a held key join the undo step of its press. */
export function nudgeSelected(store: AppStore, way: Point, isRepeated = false): void {
  const ids = getSelectedIds(store.getState())
  const nudge = () => {
    placeElements(store, ids, element => ({ rect: getMovedBox(element, way) }))
    finishPlacing(store, ids)
  }
  // A change that opens no step of its own belongs to the latest one.
  isRepeated ? nudge() : runUndoable(store.dispatch, nudge)
}

/** Lines right across the canvas. */
const toPath = ({ x, y }: SnapTargets): string =>
  [...x.map(place => `M${place},-1000v5000`), ...y.map(place => `M-1000,${place}h5000`)].join('')
