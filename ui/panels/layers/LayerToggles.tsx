/*
 * Draws the buttons at the end of a layer's row, which open the frames of a sequence, hide or show
 * the layer and apply the theme colour. Their state comes from `look` alone; a click dispatches an
 * action, and the row then hands down a new look. Hiding and the theme colour go through
 * `dispatchUndoable`, opening the frames does not. Where a layer lacks one of these two abilities,
 * an empty span takes the button's place.
 */
import { ChevronRight, Eye, EyeOff, Lock, Palette } from 'lucide-react'
import type { ReactNode } from 'react'
import { classes } from '../../controls/classes'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import { useAppStore } from '../../store/hooks'
import { hideElement, showElement } from '../../store/watchface/layerStates'
import { toggleApplyThemeColorProperty } from '../../store/watchface/themeColors'
import styles from './LayerRow.module.css'
import { openSequence } from './openSequence'
import type { RowLook } from './rowLook'

/** The states of a layer at the end of its row, and under the pointer the buttons that change them. */
export function LayerToggles({ id, look }: { id: string; look: RowLook }) {
  const store = useAppStore()
  // Undefined and the other falsy values differ here. A `themeColor` of 0 still gives a palette to
  // click, and an `isOwnShown` of false the button that shows the layer; only undefined leaves the
  // place empty. A plain truth test would take these buttons away.
  const { isSequence, isOwnShown, isLocked, themeColor } = look
  // Names this row's layer alone, whatever else is selected.
  const ids = { ids: [id] }
  return (
    <>
      {isSequence && (
        <Toggle label="Show frames" look={look} onClick={() => openSequence(store)}>
          <ChevronRight className="icon s12" />
        </Toggle>
      )}
      <Toggle
        label={isOwnShown ? 'Hide' : 'Show'}
        look={look}
        onClick={
          isOwnShown === undefined
            ? undefined
            : () => dispatchUndoable(store.dispatch, isOwnShown ? hideElement(ids) : showElement(ids))
        }
      >
        {isOwnShown ? (
          <>
            <Eye className={classes('icon s14', styles.underPointer)} />
            {isLocked && <Lock className={classes('icon s12', styles.elsewhere)} />}
          </>
        ) : (
          <EyeOff className="icon s14" />
        )}
      </Toggle>
      <Toggle
        label="Apply Theme Color"
        look={look}
        onClick={
          themeColor === undefined
            ? undefined
            : () => dispatchUndoable(store.dispatch, toggleApplyThemeColorProperty(ids))
        }
      >
        {themeColor ? (
          <span className={styles.themeMark}>{themeColor}</span>
        ) : (
          <Palette className={classes('icon s14', styles.underPointer)} />
        )}
      </Toggle>
    </>
  )
}

type ToggleProps = {
  label: string
  /**
   * Only `isPicked` is read, for the colour on a picked row.
   */
  look: RowLook
  /** Without a function the place stays empty. */
  onClick?: () => void
  children: ReactNode
}

/** A press on the toggle picks the row too. */
const Toggle = ({ label, look, onClick, children }: ToggleProps) =>
  onClick ? (
    <button
      type="button"
      tabIndex={-1}
      aria-label={label}
      className={classes(styles.toggle, look.isPicked && 'on-color')}
      onClick={onClick}
      onDoubleClick={event => event.stopPropagation()}
    >
      {children}
    </button>
  ) : (
    <span className={styles.toggle} />
  )
