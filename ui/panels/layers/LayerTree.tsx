import { type MouseEvent, type PointerEvent, useLayoutEffect, useRef, useState } from 'react'
import { getLayerMenu } from '../../command/layerMenu'
import { classes } from '../../controls/classes'
import { DrawnRows } from '../../controls/DrawnRows'
import { ContextualMenu } from '../../controls/menu/ContextualMenu'
import { isMainPress } from '../../controls/modifiers'
import { changeContextualMenuState } from '../../store/editor/editor'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getIsLayerSearching, getRenamingElement } from '../../store/select/editor'
import { getContainersToOpen, getLayerRows } from '../../store/select/layerRows'
import { isSelectedLayerRenamed } from '../../store/select/layers'
import { getSelectedIds } from '../../store/select/selection'
import { GlobalShortcutName, rebaseKeyboard } from '../../store/shortcuts'
import { updateCollapseChild } from '../../store/watchface/layerStates'
import { clearCurrentElements } from '../../store/watchface/selection'
import rowStyles from '../row.module.css'
import { TimelineRows } from '../timeline/TimelineRows'
import styles from './LayerPanel.module.css'
import { LayerRow } from './LayerRow'
import { useDropBelow } from './useLayerDrop'
import { useRowKeys } from './useRowKeys'

const MENU_ID = 'layerTreeMenu'
/** The pixels of --row. */
const ROW_HEIGHT = 32

type LayerTreeProps = {
  /** The width of the layers alone, in pixels. */
  width: number
  hasTimeline: boolean
  onPointerDown: () => void
}

/** The layers from the front to the back, or those that a search has found. */
export function LayerTree({ width, hasTimeline, onPointerDown }: LayerTreeProps) {
  const store = useAppStore()
  const area = useRef<HTMLDivElement>(null)
  const [dragged, setDragged] = useState<string>()
  const rows = useAppSelector(getLayerRows)
  const renamed = useAppSelector(getRenamingElement)
  const isSearching = useAppSelector(getIsLayerSearching)
  const { reached, setFocused, keyHandlers } = useRowKeys(rows)
  useSelectionInSight(isSearching)

  const openMenu = (event: MouseEvent) => {
    if (!isSelectedLayerRenamed(store.getState())) {
      event.preventDefault()
      store.dispatch(changeContextualMenuState({ id: MENU_ID, x: event.pageX, y: event.pageY }))
      store.dispatch(rebaseKeyboard(GlobalShortcutName))
    }
  }
  const press = (event: PointerEvent) => {
    const { target } = event
    onPointerDown()
    // The end of a drag is not heard of when its layer has gone meanwhile.
    setDragged(undefined)
    const row = (target as Element).closest<HTMLElement>('[role="treeitem"]')
    // The keyboard may be at this very row, and the browser would leave it there.
    row?.blur()
    if (isMainPress(event) && !row) {
      store.dispatch(clearCurrentElements())
    }
  }
  return (
    <>
      <div ref={area} className={styles.list}>
        <div
          role="tree"
          aria-label="Layers"
          aria-multiselectable
          className={styles.tree}
          // The scroll bar takes none of the tree's width, so that the icons stay below those of the head.
          style={{ width }}
          onPointerDown={press}
          onContextMenu={openMenu}
          {...keyHandlers}
        >
          {rows.length > 0 ? (
            <>
              <DrawnRows
                rows={rows}
                rowHeight={ROW_HEIGHT}
                scrollArea={area}
                // Tab leads to the kept row from anywhere.
                kept={dragged ?? (renamed || reached)}
                drawRow={(row, index) => (
                  <LayerRow
                    row={row}
                    above={rows[index - 1]?.id}
                    below={rows[index + 1]?.id}
                    isDragged={row.id === dragged}
                    onDrag={setDragged}
                    isReached={row.id === reached}
                    onFocus={setFocused}
                  />
                )}
              />
              {!isSearching && <GroundBelow />}
            </>
          ) : (
            <output className={styles.empty}>{isSearching ? 'No layers found' : 'No layers'}</output>
          )}
        </div>
        {hasTimeline && <TimelineRows rows={rows} rowHeight={ROW_HEIGHT} scrollArea={area} />}
      </div>
      <ContextualMenu popupId={MENU_ID} menuInfos={getLayerMenu} />
    </>
  )
}

const GroundBelow = () => <div className={classes(rowStyles.target, styles.below)} {...useDropBelow()} />

/** A layer that is selected elsewhere shows its row: once, so that the designer can close its container again. */
function useSelectionInSight(isSearching: boolean): void {
  const { dispatch, getState } = useAppStore()
  const selected = useAppSelector(getSelectedIds)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the selection is read from the state
  useLayoutEffect(() => {
    if (!isSearching) {
      for (const id of getContainersToOpen(getState())) {
        dispatch(updateCollapseChild(id))
      }
    }
  }, [selected, isSearching, dispatch, getState])
}
