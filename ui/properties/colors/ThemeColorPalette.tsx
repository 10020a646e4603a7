/*
 * Lists the theme's colour sets and lets the designer add, recolour, reorder and delete them.
 * Adding keeps the picked colour in local state and writes to the document once, when the dialog
 * closes. Recolouring dispatches each change straight to the set, at a place remembered when its
 * swatch was pressed. Sets are known by their index alone, so order and deletion also work with
 * indexes.
 */
import { Plus, Trash2 } from 'lucide-react'
import { type MouseEvent, useState } from 'react'
import type { RgbaColor } from '../../../share/types/color'
import { ColorWhite } from '../../../share/util/colors'
import { IconButton } from '../../controls/Button'
import { classes } from '../../controls/classes'
import { MultiColorPickerDialog } from '../../controls/colors/MultiColorPickerDialog'
import { Swatch } from '../../controls/colors/Swatch'
import { SpokenText } from '../../controls/SpokenText'
import { useLatestState } from '../../controls/useLatestState'
import { colorToCSSString } from '../../model/colors/colorTexts'
import { MAX_THEME_COLOR_COUNT } from '../../model/styles/themeColors'
import { THEME_COLOR_SET_MAX } from '../../model/templates/documentTemplates'
import { useAppDispatch, useAppSelector, useAppStore } from '../../store/hooks'
import { getLastThemeColor, getThemeColorList } from '../../store/select/themeColors'
import {
  addThemeColorSet,
  changeThemeColorListOrder,
  removeThemeColorSet,
  setThemeColor,
} from '../../store/watchface/themeColors'
import { useUndoable } from '../rows/useEdit'
import { useRowDrag } from '../rows/useRowDrag'
import styles from './ThemeColorPalette.module.css'
import { useColorDialog } from './useColorDialog'

/** The sets of colours that the wearer chooses from. */
export function ThemeColorPalette() {
  // The button for adding goes away once the limit is reached, and the list goes away with its
  // last set.
  const sets = useAppSelector(getThemeColorList)
  return (
    <section className={styles.palette}>
      <h3>
        THEME COLOR PALETTE
        {sets.length < MAX_THEME_COLOR_COUNT && <ThemeColorAdder />}
      </h3>
      {sets.length > 0 && <ThemeColorSets />}
    </section>
  )
}

/** A new set begins with one colour in all of its places, and comes with the end of the dialog. */
function ThemeColorAdder() {
  // The state is read at the press, so the component needs no render when the last theme colour
  // changes.
  const { getState } = useAppStore()
  const change = useUndoable()
  const dialog = useColorDialog()
  // The last colour can come with the very press that closes the dialog.
  const { value: color, latest, change: pick } = useLatestState<RgbaColor>(() => ColorWhite)
  // The colour is set before the dialog opens, so it begins with the last theme colour and not
  // with what was picked the time before.
  const open = (event: MouseEvent) => {
    pick(() => getLastThemeColor(getState()))
    dialog.open(event)
  }
  // Closing always adds a set, even if no colour was picked; it then has the colour that the
  // dialog began with.
  const close = () => {
    dialog.close()
    // `latest.current` is read instead of `color`, which belongs to the last render and can lack a
    // pick made by the closing press.
    const colors = Array.from({ length: THEME_COLOR_SET_MAX }, () => latest.current)
    change(() => [addThemeColorSet({ themeColorSet: { colors } })])
  }
  return (
    <>
      <IconButton label="Add theme color" size="small" onClick={open}>
        <Plus className="icon" />
      </IconButton>
      {dialog.isOpen && (
        <MultiColorPickerDialog
          colorsSelector={() => color}
          onChangeColor={next => pick(() => next)}
          hideOpacity
          onCloseDialog={close}
        />
      )}
    </>
  )
}

/**
 * `listIndex` is the set in the palette, `setIndex` the colour within that set.
 */
type Place = { listIndex: number; setIndex: number }

function ThemeColorSets() {
  const dispatch = useAppDispatch()
  const change = useUndoable()
  const sets = useAppSelector(getThemeColorList)
  const dialog = useColorDialog()
  // The starting place is never shown: the dialog opens only through `edit`, which sets the place
  // first.
  const [edited, setEdited] = useState<Place>({ listIndex: 0, setIndex: 0 })
  // A finished move becomes one undoable change from the old index to the new one.
  const rows = useRowDrag((originalIndex, targetIndex) =>
    change(() => [changeThemeColorListOrder({ originalIndex, targetIndex })]),
  )
  // Returns the handler for one swatch; the event goes on to the dialog.
  const edit = (place: Place) => (event: MouseEvent) => {
    setEdited(place)
    dialog.open(event)
  }
  // The dialog reads its colour from the document by place, so it follows each dispatched change.
  // If there is no colour at that place any more, it falls back to white.
  return (
    <>
      <ul {...rows.list} aria-label="Theme Colors">
        {sets.map(({ colors }, listIndex) => {
          // The class from the drag is taken out of the row's props to be joined with the class of
          // the set; one of them would otherwise replace the other.
          const { className, ...row } = rows.getRow(listIndex)
          const key = `${listIndex}`
          return (
            <li key={key} {...row} className={classes(styles.set, className)}>
              {colors.map((color, setIndex) => {
                // A colour can't serve as the key, since a new set has the same one in all of its
                // places. Labels count from 1, so index 0 is "Color 1".
                const place = `${setIndex}`
                return (
                  <Swatch
                    key={place}
                    size="chip"
                    label={`Color ${setIndex + 1}`}
                    aria-description={colorToCSSString(color)}
                    color={colorToCSSString(color)}
                    onClick={edit({ listIndex, setIndex })}
                  />
                )
              })}
              <span className="spacer" />
              <IconButton
                label="Delete"
                data-once
                aria-description={`${listIndex + 1} of ${sets.length}`}
                size="small"
                onClick={() => change(() => [removeThemeColorSet({ index: listIndex })])}
              >
                <Trash2 className="icon s14" />
              </IconButton>
            </li>
          )
        })}
      </ul>
      <SpokenText>{rows.spoken}</SpokenText>
      {dialog.isOpen && (
        <MultiColorPickerDialog
          colorsSelector={state => getThemeColorList(state)[edited.listIndex]?.colors[edited.setIndex] ?? ColorWhite}
          onChangeColor={color => dispatch(setThemeColor({ ...edited, color }))}
          hideOpacity
          onCloseDialog={dialog.close}
        />
      )}
    </>
  )
}
