import type { Point } from '../../share/types/geometry'
import { clamp } from '../../share/util/math'
import { Shortcut } from '../controls/Shortcut'
import { useAppStore } from '../store/hooks'
import type { AppStore } from '../store/rootReducer'
import { getSelectedElements } from '../store/select/selection'
import { DeleteShortcut, menuShortcutInfos } from '../store/shortcutRecords'
import { GlobalShortcutName, isTakenBy } from '../store/shortcuts'
import { getBoxAround } from './geometry/hits'
import { getPlaceInView } from './scrollAndZoom'

type MenuKeyProps = {
  getViewer: () => HTMLElement
  /** Gets the place in the page. */
  openMenu: (place: Point) => void
}

/**
 * The browser tells of the menu key only where the focus is. With the focus nowhere, it is for the selection, unless the
 * designer works on something else, such as the frames of a sequence, which Delete would then take away.
 */
export function MenuKey({ getViewer, openMenu }: MenuKeyProps) {
  const store = useAppStore()
  const press = () => {
    const viewer = getViewer()
    const isNowhere = viewer.ownerDocument.activeElement === viewer.ownerDocument.body
    if (isNowhere && isTakenBy(store.getState(), DeleteShortcut, GlobalShortcutName)) {
      openMenu(getMiddleInSight(store, viewer.getBoundingClientRect()))
    }
  }
  return <Shortcut shortcuts={menuShortcutInfos} callback={press} />
}

/** The middle of the selection in sight, or of the canvas when nothing is selected. */
function getMiddleInSight({ getState }: AppStore, view: DOMRect): Point {
  const elements = getSelectedElements(getState())
  if (elements.length === 0) {
    return { x: view.left + view.width / 2, y: view.top + view.height / 2 }
  }
  const { x, y, width, height } = getBoxAround(elements)
  const middle = getPlaceInView(getState(), view, { x: x + width / 2, y: y + height / 2 })
  return { x: clamp(middle.x, view.left, view.right), y: clamp(middle.y, view.top, view.bottom) }
}
