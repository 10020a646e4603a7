import { bringForwardCommand, groupCommand, maskCommand, ungroupCommand } from '../ui/command/layerCommands'
import { make } from '../ui/model/testScene'
import { canDoReorder } from '../ui/store/select/editRules'
import { openTestFace } from '../ui/store/testStore'
import { setMultipleTransformProperty } from '../ui/store/watchface/geometry'
import type { Report } from './measure'

const ids = Array.from({ length: 2000 }, (_, at) => `image ${at}`)
const rules = [canDoReorder, ...[bringForwardCommand, groupCommand, ungroupCommand, maskCommand].map(c => c.isEnabled)]
const ROUNDS = 300

/** The time that the toolbar adds to each step of a drag. */
export default function benchCommands(report: Report): void {
  for (const [count, limit] of [
    [1, 0.1],
    [500, 1],
  ] as const) {
    const dragged = ids.slice(0, count)
    const store = openTestFace(
      ids.map(id => make(id, undefined, [10, 10, 20, 20])),
      dragged,
    )
    const times = Array.from({ length: ROUNDS }, (_, x) => {
      const rect = { x, y: 20, width: 20, height: 20 }
      store.dispatch(setMultipleTransformProperty(dragged.map(id => ({ id, rect }))))
      const start = performance.now()
      for (const isAllowed of rules) {
        isAllowed?.(store.getState())
      }
      return performance.now() - start
    })
    report(`the toolbar's rules after a step of a drag of ${count} of 2000 layers`, times.slice(50), limit)
  }
}
