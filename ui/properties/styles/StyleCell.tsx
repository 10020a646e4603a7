/*
 * Draws one style of an element as a list item, either as a picture or, without an address, as the
 * element itself painted in that style. The style at index 0 is the element's own: it shows a lock
 * and can't be dragged, deleted or opened as a menu. The store holds the id of the open menu, so
 * opening the menu of one cell replaces that of another. Dragging and keys are handled by the
 * parent through the handlers it passes.
 */
import { Lock, X } from 'lucide-react'
import { type DragEventHandler, type KeyboardEventHandler, type MouseEvent, useRef } from 'react'
import { deleteStyle, swapStyle } from '../../command/elementStyles'
import { IconButton } from '../../controls/Button'
import { classes } from '../../controls/classes'
import { ContextualMenu } from '../../controls/menu/ContextualMenu'
import type { MenuEntry } from '../../controls/menu/menuLine'
import { PictureTooltip } from '../../controls/PictureTooltip'
import { FaceElement } from '../../face/FaceElement'
import { getPictureName, MediaPicture } from '../../face/MediaPicture'
import { useAdjustedPicture } from '../../face/paint/useAdjustedPicture'
import { isAnalogHandElementType } from '../../model/elements/elementTypes'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { changeContextualMenuState } from '../../store/editor/editor'
import { useAppSelector, useAppStore, useElementValue } from '../../store/hooks'
import { getContextualMenuState } from '../../store/select/editor'
import styles from './StyleGrid.module.css'

type StyleCellProps = {
  id: string
  index: number
  /** The address of the picture; nothing for a font. */
  address: string | undefined
  /** The side on which a dragged style would go. */
  mark?: 'before' | 'after'
  isDragged: boolean
  /**
   * The handlers from here on reach the list item through the rest of the props, spread after its
   * own, so one of the same name would replace the cell's.
   */
  onKeyDown: KeyboardEventHandler<HTMLElement>
  onDragStart: DragEventHandler
  onDragOver: DragEventHandler
  onDragEnd: DragEventHandler
}

export function StyleCell({ id, index, address, mark, isDragged, ...handlers }: StyleCellProps) {
  const store = useAppStore()
  // The same id must reach the store and the ContextualMenu below, or the menu would not be
  // matched to its cell. It counts from 0, while the spoken description counts from 1: index 2 is
  // read as "Style 3".
  const menuId = `style ${index} of ${id}`
  const isOpen = useAppSelector(state => getContextualMenuState(state).id === menuId)
  /** The press has closed the menu, and the click is not to open it again. */
  const wasOpen = useRef(false)
  const isOwn = index === 0
  const openMenu = (event: MouseEvent) => {
    // This comes before the check, so the browser's own menu stays away on the locked cell, too.
    event.preventDefault()
    // The ref was set in the capture phase of the press, so it still tells how things stood before
    // the menu closed and the cell rendered again.
    if (!isOwn && !wasOpen.current) {
      // The menu hangs from the lower left corner of the cell, wherever the pointer was.
      const { left, bottom } = event.currentTarget.getBoundingClientRect()
      store.dispatch(changeContextualMenuState({ id: menuId, x: left, y: bottom }))
    }
  }
  const menu: MenuEntry[] = [{ name: 'Delete', run: () => deleteStyle(store, id, index) }]
  // A picture puts its swap entry above Delete, while a font is left with Delete alone.
  if (address !== undefined) {
    menu.unshift({ name: 'Swap Image', opensFiles: true, run: () => swapStyle(store, id, index) })
  }
  return (
    <li
      className={classes(styles.cell, isOpen && styles.open, isDragged && styles.dragged)}
      data-drop={mark}
      draggable={!isOwn}
      onPointerDownCapture={() => {
        wasOpen.current = isOpen
      }}
      onContextMenu={openMenu}
      onAuxClick={event => event.button === 1 && openMenu(event)}
      {...handlers}
    >
      {address === undefined ? (
        <span className={styles.plate}>
          <FontStyle id={id} index={index} />
        </span>
      ) : (
        <StylePicture id={id} address={address} />
      )}
      {isOwn ? (
        <Lock className={classes('icon s14', styles.lock)} />
      ) : (
        <IconButton
          label="Delete"
          aria-description={`Style ${index + 1}`}
          size="small"
          className={styles.corner}
          onClick={() => deleteStyle(store, id, index)}
        >
          <X className="icon s14" />
        </IconButton>
      )}
      <ContextualMenu popupId={menuId} menuInfos={menu} />
    </li>
  )
}

/** The picture in the hue that the element was given, which holds for all its styles. */
function StylePicture({ id, address }: { id: string; address: string }) {
  // A hand is cropped on the small plate only; the tooltip shows its whole picture.
  const isHand = useElementValue(id, ({ type }) => isAnalogHandElementType(type))
  // While there is no adjusted picture, the plain one is shown. The name comes from the plain
  // address in either case.
  const shown = useAdjustedPicture(id, address) ?? address
  const name = getPictureName(address)
  return (
    <PictureTooltip picture={<MediaPicture address={shown} name={name} />}>
      <span className={styles.plate}>
        <MediaPicture address={shown} name={name} isCropped={isHand} />
      </span>
    </PictureTooltip>
  )
}

/** The pixels of a plate, within which the digits stay. */
const PLATE = 72

function FontStyle({ id, index }: { id: string; index: number }) {
  const { width, height } = useElementValue(id, getPlacement)
  // Scaling by the diagonal keeps the element within the plate at any rotation. For 300 by 400 the
  // diagonal is 500 and the scale 72 / 500 = 0.144, which draws it at 43.2 by 57.6. A small
  // element grows instead: 30 by 40 gives 1.44.
  return (
    <span className={styles.font} style={{ scale: PLATE / Math.hypot(width, height) }}>
      <FaceElement id={id} styleIndex={index} />
    </span>
  )
}
