/*
 * Times a key press in the app's store with 20 keyboard takers, and then the creation of a store
 * from saved state. Both parts share a storage in memory: what the first store writes is what the
 * later ones read.
 */
import { createAppStore } from '../ui/flow/appStore'
import { setRecentProjectList } from '../ui/store/persistence'
import * as records from '../ui/store/shortcutRecords'
import { pressKey, takeKeyboard } from '../ui/store/shortcuts'
import { measure, type Report } from './measure'

const TAKERS = 20
const PROJECTS = 300
const CTRL_S = { which: 83, ctrlKey: true, altKey: false, shiftKey: false, metaKey: false }

export default function benchState(report: Report): void {
  let kept: string | null = null
  // The key is ignored and one text is kept, so a later write replaces the earlier one.
  const storage = {
    getItem: () => kept,
    setItem: (_key: string, text: string) => {
      kept = text
    },
  }
  const store = createAppStore(storage)
  for (let at = 0; at < TAKERS; at++) {
    // Only the first taker lists the save shortcut that CTRL_S presses; the 19 after it list
    // others.
    const shortcuts = at === 0 ? [records.SaveProjectShortcut] : [records.EscapeKeyShortcut, records.EnterKeyShortcut]
    store.dispatch(takeKeyboard({ takerId: `taker ${at}`, shortcuts }))
  }
  const press = measure(500, () => pressKey(store, CTRL_S))
  report(`a key with ${TAKERS} takers`, press, 0.1)

  const projectList = Array.from({ length: PROJECTS }, (_, at) => ({
    projectPath: `/home/designer/Olzara/Face ${at}.olz`,
    previewPath: `/tmp/previews/${at}.png`,
    isStarred: 'none' as const,
  }))
  store.dispatch(setRecentProjectList({ projectList }))
  // The stores below read the saved text, so it has to be written before they are timed.
  store.persistor.flush()
  const restore = measure(50, () => createAppStore(storage))
  report(`the state of a run with ${PROJECTS} recent projects is restored`, restore, 5)
}
