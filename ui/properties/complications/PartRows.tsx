/*
 * Lays out the rows for size, place, turn and colour of the parts that show one field of the
 * selected slot. The number rows get ready-made edits and do their own reading and writing. Colour
 * goes another way: the picker gets selectors, and its callbacks send actions to the store
 * themselves. Both ways begin at the same list of parts, so a change covers each part that has the
 * field.
 */
import { MIN_DIMENSION_VALUE } from '../../../share/constant/limits'
import type { CategoryKey } from '../../../share/types/category'
import { Titled } from '../../controls/fields/Titled'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { setAlphaProperty, setRgbProperty } from '../../store/watchface/colors'
import { setApplyThemeColorProperty } from '../../store/watchface/themeColors'
import { ColorPicker } from '../colors/ColorPicker'
import { NumberRow } from '../rows/NumberRow'
import styles from '../rows/rows.module.css'
import { getPartEdits } from './partEdits'

/** Size, place and colour of a text or an image in the slot. */
export function PartRows({ field, isTurnable = false }: { field: CategoryKey; isTurnable?: boolean }) {
  // getPartEdits is memoized by field, so the rows get the same edits on a new render instead of
  // fresh selectors.
  const { width, height, x, y, rotation } = getPartEdits(field)
  return (
    <>
      <Titled title="Dimension">
        <div className={styles.two}>
          <NumberRow edit={width} label="Width" symbol="W" min={MIN_DIMENSION_VALUE} />
          <NumberRow edit={height} label="Height" symbol="H" min={MIN_DIMENSION_VALUE} />
        </div>
      </Titled>
      <Titled title="Placement">
        <div className={styles.two}>
          <NumberRow edit={x} label="X" symbol="X" />
          <NumberRow edit={y} label="Y" symbol="Y" />
        </div>
      </Titled>
      {isTurnable && (
        <div className={styles.two}>
          <NumberRow edit={rotation} title="Rotate" symbol="°" />
        </div>
      )}
      <PartColor field={field} />
    </>
  )
}

/**
 * Kept apart from the rows above because it subscribes to the theme colours, so a change of those
 * renders this piece without the number rows.
 */
function PartColor({ field }: { field: CategoryKey }) {
  const { dispatch, getState } = useAppStore()
  const { getParts, getColors, getOpacities, getThemeColors, getThemeColorTypes } = getPartEdits(field)
  // The ids are read at the moment of a change and not at render, so the action is for the parts
  // that the slot has then. With no parts the list is empty and the two loops send nothing.
  const getIds = () => getParts(getState()).map(({ id }) => id)
  // Shared by the colour and the alpha actions, which differ only in the value that they carry.
  const place = { category: 'color', propName: 'color' } as const
  return (
    <Titled title="Color">
      <div className={styles.stacked}>
        <ColorPicker
          selector={getColors}
          opacitySelector={getOpacities}
          applyThemeColor={useAppSelector(getThemeColors)}
          themeColorType={useAppSelector(getThemeColorTypes)}
          onChangeColor={propValue => {
            // This action takes a single id, so two parts mean two dispatches. The theme colour
            // action further down takes the whole list at once.
            for (const id of getIds()) {
              dispatch(setRgbProperty({ ...place, id, propValue }))
            }
          }}
          onChangeAlpha={propValue => {
            // The alpha has an action of its own, so moving it sends no new red, green or blue.
            for (const id of getIds()) {
              dispatch(setAlphaProperty({ ...place, id, propValue }))
            }
          }}
          onChangeApplyThemeColor={(enableApplyThemeColor, applyThemeColorType) =>
            dispatch(setApplyThemeColorProperty({ ids: getIds(), enableApplyThemeColor, applyThemeColorType }))
          }
        />
      </div>
    </Titled>
  )
}
