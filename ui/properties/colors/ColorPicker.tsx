import { useState } from 'react'
import type { CategoryKey } from '../../../share/types/category'
import type { ColorType, GradientKind, GradientStops, RgbaColor } from '../../../share/types/color'
import { hexToRgba, isHexaCode } from '../../../share/util/colors'
import { classes } from '../../controls/classes'
import { MultiColorPickerDialog } from '../../controls/colors/MultiColorPickerDialog'
import { Swatch } from '../../controls/colors/Swatch'
import { NumberFieldWithValue } from '../../controls/fields/NumberField'
import { TextFieldWithValue } from '../../controls/fields/TextField'
import { runColorPickerUndoable } from '../../store/dispatchUndoable'
import { useAppStore, useStateValue } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { getBackgroundOpacityValues } from '../../store/select/colorValues'
import { getExpressionEnabled } from '../../store/select/expressionValues'
import { MovementEffect } from '../rows/MovementEffect'
import { SliderField } from '../rows/SliderRow'
import { useStep } from '../rows/useEdit'
import { ApplyThemeColor, ApplyThemeColorWithValue, type ThemeColorChange } from './ApplyThemeColor'
import styles from './ColorPicker.module.css'
import { type AnyFill, describeFills, getEditedFill } from './shownColors'
import { useColorDialog } from './useColorDialog'

type ColorPickerProps = {
  category?: CategoryKey
  /** One colour or gradient for each edited element. An unchanged state has to give the very same list. */
  selector: (state: RootState) => readonly AnyFill[]
  /** The opacities in per cent; the very same list, too. */
  opacitySelector: (state: RootState) => readonly number[]
  /** The kinds offered besides a single colour. */
  supportGradientTypes?: readonly GradientKind[]
  onChangeColorType?: (kind: ColorType) => void
  /** Gets single colours alone. */
  onChangeColor?: (color: RgbaColor) => void
  /** Gets every colour, after the above, and every gradient. */
  onChangeColors?: (value: RgbaColor | GradientStops) => void
  /** From 0 to 255. */
  onChangeAlpha: (alpha: number) => void
  /** In per cent; for the track of progress bars. */
  onChangeBgAlpha?: (opacity: number) => void
  tagSelector?: (state: RootState) => readonly (string | undefined)[]
  onTagChange?: (expression: string) => void
  /** Whether and how the colour follows the theme: that of the selected elements, unless all three are given. */
  showApplyTheme?: boolean
  applyThemeColor?: readonly boolean[]
  themeColorType?: readonly number[]
  onChangeApplyThemeColor?: ThemeColorChange
}

/**
 * A colour in a row: a swatch that opens the colour dialog, its digits and its opacity. Its owner only dispatches what a
 * change is; the undo steps are made here.
 */
export function ColorPicker(props: ColorPickerProps) {
  const { category = 'color', selector, opacitySelector, supportGradientTypes, onChangeColorType } = props
  const { onChangeColor, onChangeColors, onChangeAlpha, onChangeBgAlpha, tagSelector, onTagChange } = props
  const { showApplyTheme = true, applyThemeColor, themeColorType, onChangeApplyThemeColor } = props
  const { dispatch, getState } = useAppStore()
  const runStep = useStep()
  const { fills, opacities, bgOpacities, canTag } = useStateValue(state => ({
    fills: selector(state),
    opacities: opacitySelector(state),
    bgOpacities: getBackgroundOpacityValues(state),
    canTag: !!tagSelector && !!onTagChange && getExpressionEnabled(state, category),
  }))
  const dialog = useColorDialog()
  /** The text that the open dialog shows, for as long as the document has no other value. */
  const [shown, setShown] = useState<{ text: string; fills: readonly AnyFill[] }>()
  const { texts, swatch } = describeFills(fills)

  const runColorStep = (run: () => void) => runColorPickerUndoable(dispatch, run)
  const typeColor = (text: string) => {
    if (isHexaCode(text)) {
      const color = hexToRgba(text)
      runStep(() => {
        onChangeColor?.(color)
        onChangeColors?.(color)
      })
    }
  }
  return (
    <>
      <div className={classes(styles.row, canTag && styles.tagged)}>
        <Swatch label="Color" color={shown?.fills === fills ? shown.text : swatch} onClick={dialog.open} />
        <TextFieldWithValue label="Hex" values={texts} onChange={typeColor} />
        <NumberFieldWithValue
          label="Opacity"
          symbol="%"
          values={opacities}
          min={0}
          max={100}
          decimalPoint={0}
          tagSelector={tagSelector}
          onTagChange={canTag ? expression => runColorStep(() => onTagChange?.(expression)) : undefined}
          onChange={percent => runColorStep(() => onChangeAlpha(Math.round((percent / 100) * 255)))}
        />
      </div>
      {onChangeBgAlpha && (
        <SliderField
          title="Background"
          symbol="%"
          values={bgOpacities}
          max={100}
          decimalPoint={0}
          onChange={opacity => runColorStep(() => onChangeBgAlpha(opacity))}
        />
      )}
      {/* An outline has no such effect. */}
      {category === 'color' && canTag && tagSelector && <MovementEffect category="color" tagSelector={tagSelector} />}
      {showApplyTheme &&
        (applyThemeColor && themeColorType && onChangeApplyThemeColor ? (
          <ApplyThemeColorWithValue
            values={applyThemeColor}
            typeValues={themeColorType}
            update={onChangeApplyThemeColor}
          />
        ) : (
          <ApplyThemeColor />
        ))}
      {dialog.isOpen && (
        <MultiColorPickerDialog
          colorsSelector={state => getEditedFill(selector(state))}
          supportGradientTypes={supportGradientTypes}
          onChangeColorType={onChangeColorType}
          onChangeColor={onChangeColor}
          onChangeColors={onChangeColors}
          onChangeColorByString={text => setShown({ text, fills: selector(getState()) })}
          onCloseDialog={dialog.close}
        />
      )}
    </>
  )
}
