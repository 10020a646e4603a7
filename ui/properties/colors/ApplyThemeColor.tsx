/*
 * Shows a tick box for following the theme and a list of the theme colour to follow. One component
 * takes its values and its update from its owner; the other wraps it for the selected elements,
 * with values from the store and a dispatched action. Either control reports through the same
 * callback, and each change runs as one step.
 */
import { Palette } from 'lucide-react'
import { CheckBoxWithValue } from '../../controls/CheckBox'
import { classes } from '../../controls/classes'
import { SelectListWithValue } from '../../controls/list/SelectList'
import { useAppDispatch, useStateValue } from '../../store/hooks'
import { getApplyThemeColorTypeValues, getApplyThemeColorValues } from '../../store/select/themeColors'
import { setApplyThemeColorProperty } from '../../store/watchface/themeColors'
import { useStep } from '../rows/useEdit'
import styles from './ColorPicker.module.css'

/** Gets what has changed: whether the colour follows the theme, or which of its colours it follows. */
export type ThemeColorChange = (isApplied?: boolean, type?: number) => void

/**
 * An update names only one of the two properties; the other arrives as undefined.
 */
export function ApplyThemeColor() {
  const dispatch = useAppDispatch()
  const { values, typeValues } = useStateValue(state => ({
    values: getApplyThemeColorValues(state),
    typeValues: getApplyThemeColorTypeValues(state),
  }))
  return (
    <ApplyThemeColorWithValue
      values={values}
      typeValues={typeValues}
      update={(enableApplyThemeColor, applyThemeColorType) =>
        dispatch(setApplyThemeColorProperty({ enableApplyThemeColor, applyThemeColorType }))
      }
    />
  )
}

type ApplyThemeColorProps = { values: readonly boolean[]; typeValues: readonly number[]; update: ThemeColorChange }

/**
 * The list is disabled as soon as one value is false, so [true, false] locks it until the box is
 * ticked for all.
 */
export function ApplyThemeColorWithValue({ values, typeValues, update }: ApplyThemeColorProps) {
  const runStep = useStep()
  return (
    <div className={classes(styles.theme, styles.ticked)}>
      <CheckBoxWithValue
        title="Apply Theme Color"
        values={values}
        onChange={isApplied => runStep(() => update(isApplied))}
      />
      <Palette className="icon s14" />
      <SelectListWithValue
        label="Theme Color"
        values={typeValues}
        options={TYPES}
        disabled={!values.every(Boolean)}
        onChange={type => runStep(() => update(undefined, type))}
      />
    </div>
  )
}

/**
 * Labels count from 1 and values from 0: the choice "1" stores 0.
 */
const TYPES = [0, 1, 2].map(value => ({ label: String(value + 1), value }))
