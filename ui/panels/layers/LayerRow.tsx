/*
 * Draws one row of the layer tree: its arrow or mask mark, its icon, and either the name with the
 * toggles or the field for a new name. The whole look comes from one `getRowLook` result, which is
 * handed on to the prefix, the toggles and the helpers for classes and colours. A press goes to
 * `pressLayer` and its end to `releaseLayer`, in this order, since a plain press on several
 * selected layers changes nothing until the release. While the layer is renamed, picking and
 * dragging are off, so that the pointer serves the text field. Which row is dragged or focused is
 * kept by the parent, which hears of it through `onDrag` and `onFocus`.
 */
import { ChevronDown, ChevronRight, CornerLeftDown } from 'lucide-react'
import { type CSSProperties, type FocusEvent, type MouseEvent, memo, type PointerEvent } from 'react'
import { renameLayer } from '../../command/renameLayer'
import { classes } from '../../controls/classes'
import { EllipsisTooltip } from '../../controls/EllipsisTooltip'
import { HighlightedText } from '../../controls/HighlightedText'
import { getMenuModifiers, isMainPress } from '../../controls/modifiers'
import { setRenameElement } from '../../store/editor/editor'
import { useAppDispatch, useAppStore, useSteadyValue } from '../../store/hooks'
import type { LayerRow as Row } from '../../store/select/layerRows'
import { getLayerColors } from '../../store/select/layers'
import { updateCollapseChild } from '../../store/watchface/layerStates'
import { NameField } from '../NameField'
import rowStyles from '../row.module.css'
import styles from './LayerRow.module.css'
import { LayerToggles } from './LayerToggles'
import { openSequence } from './openSequence'
import { pressLayer, releaseLayer } from './pickLayer'
import { getRowLook, type RowLook } from './rowLook'
import { useLayerDrop } from './useLayerDrop'

type LayerRowProps = {
  row: Row
  /** The ids of the neighbouring rows. */
  above?: string
  below?: string
  isDragged: boolean
  /** The row is being dragged; nothing when that has ended. */
  onDrag: (id?: string) => void
  /** The Tab key leads to this row. */
  isReached: boolean
  /** The keyboard is in the row; nothing when it has left. */
  onFocus: (id?: string) => void
}

export const LayerRow = memo(function LayerRow(props: LayerRowProps) {
  const { row, above, below, isDragged, onDrag, isReached, onFocus } = props
  const { id, depth, level, position, siblings } = row
  const store = useAppStore()
  const drop = useLayerDrop(id, onDrag)
  // `getRowLook` builds a new object at each call, so a comparison by identity would find a change
  // after every action. The neighbours' ids go in because the look also depends on whether those
  // rows are picked.
  const look = useSteadyValue(state => getRowLook(state, id, above, below))
  // The layer can be gone from the store while its row is still there. The return stays below the
  // hooks, as React needs the same hooks at every draw.
  if (!look) {
    return null
  }
  const { icon: Kind, isPicked, isRenamed, isSequence } = look
  const isPick = (event: PointerEvent) => isMainPress(event) && !isRenamed
  const openMenu = (event: MouseEvent) => {
    // In the name field neither the browser's menu nor the one of the tree opens, as the event
    // stops here.
    if (isRenamed) {
      event.preventDefault()
      event.stopPropagation()
    } else if (!isPicked) {
      // The event goes on to the tree, which opens the menu, so the row has to be picked first. A
      // row that is already picked is left alone, or a menu on one of several selected layers
      // would drop the others.
      pressLayer(store, id, getMenuModifiers(event))
    }
  }
  return (
    <div
      role="treeitem"
      aria-label={look.name}
      aria-description={describe(look)}
      aria-level={level + 1}
      aria-posinset={position}
      aria-setsize={siblings}
      aria-selected={isPicked}
      aria-expanded={look.isOpen}
      className={getClasses(look, depth, isDragged)}
      style={getColors(look, depth)}
      tabIndex={isReached ? 0 : -1}
      draggable={!isRenamed}
      onFocus={event => isByKey(event) && onFocus(id)}
      onBlur={() => onFocus()}
      // A finger may be about to scroll, so only its release counts.
      onPointerDown={event => isPick(event) && event.pointerType !== 'touch' && pressLayer(store, id, event)}
      onPointerUp={event => {
        if (isPick(event)) {
          // A finger gets its press and its release together, in the order that a mouse gives
          // them. When it scrolls, the browser cancels the pointer, so no release comes and
          // nothing is picked.
          event.pointerType === 'touch' && pressLayer(store, id, event)
          releaseLayer(store, id, event)
        }
      }}
      onDoubleClick={() => {
        if (!isRenamed) {
          // `openSequence` takes no id and relies on the presses before the double click to have
          // picked this layer.
          isSequence ? openSequence(store) : store.dispatch(setRenameElement({ id }))
        }
      }}
      onContextMenu={openMenu}
      {...drop}
    >
      <Prefix id={id} look={look} />
      <Kind className={classes('icon s14', rowStyles.kind, styles.kind, isPicked && 'on-color')} />
      {isRenamed ? (
        <NameField
          name={look.name}
          onChange={typed => renameLayer(store, id, typed)}
          onEnd={() => store.dispatch(setRenameElement({ id: '' }))}
        />
      ) : (
        <>
          <EllipsisTooltip title={look.name}>
            <span dir="auto" className={classes(rowStyles.name, styles.name, isPicked && 'on-color')}>
              <HighlightedText text={look.name} search={look.search} />
            </span>
          </EllipsisTooltip>
          <LayerToggles id={id} look={look} />
        </>
      )}
    </div>
  )
})

/** The mark of a layer that a mask clips, and the arrow of a container. */
function Prefix({ id, look: { isOpen, isClipped, isHidden } }: { id: string; look: RowLook }) {
  const dispatch = useAppDispatch()
  // Counts only where `isOpen` is a boolean. Without an arrow an empty span keeps its place,
  // unless the mask mark stands there; a clipped container has both.
  const Twist = isOpen ? ChevronDown : ChevronRight
  return (
    <>
      {isClipped && <CornerLeftDown className={classes('icon s14', styles.clipped, isHidden && styles.hidden)} />}
      {isOpen !== undefined ? (
        <button
          type="button"
          tabIndex={-1}
          aria-label={isOpen ? 'Collapse' : 'Expand'}
          className={rowStyles.twist}
          onClick={() => dispatch(updateCollapseChild(id))}
          onDoubleClick={event => event.stopPropagation()}
        >
          <Twist className="icon s12" />
        </button>
      ) : (
        !isClipped && <span className={rowStyles.twist} />
      )}
    </>
  )
}

/** The meaning of the icons, for those who hear the row. */
function describe({ isHidden, isLocked, isClipped, themeColor }: RowLook): string {
  const marks = [isHidden && 'Hidden', isLocked && 'Locked', isClipped && 'Masked']
  // Marks that don't apply are dropped before joining: a hidden, clipped layer with theme colour 2
  // gives "Hidden, Masked, Theme Color 2", and a layer without marks an empty string.
  return [...marks, !!themeColor && `Theme Color ${themeColor}`].filter(Boolean).join(', ')
}

/** After a press with the pointer the arrow keys move the layer on the canvas. */
const isByKey = ({ target, currentTarget }: FocusEvent<HTMLElement>): boolean =>
  target === currentTarget && target.matches(':focus-visible')

/**
 * A layer of colour `Default` counts as nested only if it is a container or lies inside one; any
 * other colour tints the row, and a missing colour does neither.
 */
function getClasses(look: RowLook, depth: number, isDragged: boolean): string {
  return classes(
    rowStyles.row,
    rowStyles.target,
    styles.row,
    depth > 0 && styles.inside,
    (look.isHidden || look.isLocked) && styles.dim,
    look.isPart && styles.part,
    look.joinsAbove && styles.joinsAbove,
    look.joinsBelow && styles.joinsBelow,
    look.color === 'Default' ? (look.isContainer || depth > 0) && styles.nested : look.color && styles.tinted,
    isDragged && styles.dragged,
  )
}

function getColors({ color }: RowLook, depth: number): CSSProperties {
  const { label, tint } = getLayerColors(color)
  // The cast is needed because the type knows no custom properties. React adds no unit to them, so
  // a depth of 2 arrives as plain 2.
  return { '--depth': depth, '--label': label, '--tint': tint } as CSSProperties
}
