/*
 * Draws the layer panel for a prepared face, and once for WithFace without a named one. show opens
 * the containers first, then hands the story the store and the ids of all elements. mix picks
 * layers by their position among those ids, so its result depends on their order in the face.
 * Panel draws LayerPanel only while the store has the layer view visible.
 */
import { LayerPanel } from '../ui/panels/layers/LayerPanel'
import { setLayerSearchText, setRenameElement } from '../ui/store/editor/editor'
import { useAppSelector } from '../ui/store/hooks'
import type { AppStore } from '../ui/store/rootReducer'
import { getAllElementIds, getAllElements } from '../ui/store/select/face'
import { getLayerViewVisibility } from '../ui/store/select/panels'
import {
  hideElement,
  setIsAodEnabled,
  toggleLockSelected,
  updateCollapseChild,
  updateLayerItemColor,
} from '../ui/store/watchface/layerStates'
import { changeCurrentElements } from '../ui/store/watchface/selection'
import { toggleApplyThemeColorProperty } from '../ui/store/watchface/themeColors'
import { WithFace } from './page/WithFace'

/** A face of every kind of layer, with all containers open. */
const show = (prepare?: (store: AppStore, ids: readonly string[]) => void) => (
  <WithFace
    face="kinds"
    prepare={store => {
      openContainers(store)
      prepare?.(store, getAllElementIds(store.getState()))
    }}
  >
    <Panel />
  </WithFace>
)

function openContainers({ dispatch, getState }: AppStore): void {
  // The action carries only an id and no wished state, so the test of collapse keeps it away from
  // containers that are already open.
  for (const { id, child, collapse } of getAllElements(getState())) {
    if (child && collapse) {
      dispatch(updateCollapseChild(id))
    }
  }
}

function Panel() {
  const isShown = useAppSelector(getLayerViewVisibility)
  return (
    <div style={{ display: 'grid', gridTemplateColumns: 'auto 1fr', height: '100vh' }}>{isShown && <LayerPanel />}</div>
  )
}

/** Gives each layer a colour of its own, and hides, locks or selects some. */
function mix({ dispatch }: AppStore, ids: readonly string[]): void {
  const colors = ['Blue', 'Violet', 'Pink', 'Orange', 'Yellow', 'Green', 'Default'] as const
  // Blue goes to ids[2], Violet to ids[3] and so on up to Default at ids[8]. The colour action
  // names no layer, so each one is selected first.
  for (const [at, color] of colors.entries()) {
    dispatch(changeCurrentElements({ elements: [ids[at + 2] ?? ''] }))
    dispatch(updateLayerItemColor({ color }))
  }
  // Acts on the selection that the loop leaves behind, which is ids[8].
  dispatch(toggleLockSelected())
  dispatch(hideElement({ ids: ids.slice(4, 6) }))
  dispatch(toggleApplyThemeColorProperty({ ids: ids.slice(-3) }))
  // Comes last because the steps above need a selection of their own. With twenty ids it selects
  // 7, 8, 16, 17 and 18.
  dispatch(changeCurrentElements({ elements: [...ids.slice(7, 9), ...ids.slice(-4, -1)] }))
}

export const Kinds = () => show()
export const Mixed = () => show(mix)
export const AlwaysOn = () =>
  show((store, ids) => {
    mix(store, ids)
    store.dispatch(setIsAodEnabled({ value: true }))
  })
export const Search = () => show(({ dispatch }) => dispatch(setLayerSearchText({ info: 'e' })))
export const Renamed = () => show(({ dispatch }, ids) => dispatch(setRenameElement({ id: ids[3] ?? '' })))
export const Empty = () => (
  <WithFace>
    <Panel />
  </WithFace>
)
