import { Palette } from 'lucide-react'
import { CheckBoxWithValue } from '../../controls/CheckBox'
import { SelectListWithValue } from '../../controls/list/SelectList'
import { useStep } from '../rows/useEdit'
import styles from './ColorPicker.module.css'

type ApplyThemeColorProps = {
  values: readonly boolean[]
  typeValues: readonly number[]
  /** Gets what has changed: whether the colour follows the theme, or which of its colours it follows. */
  update: (isApplied?: boolean, type?: number) => void
}

/** How a colour follows the theme. Stands below its `ColorPicker`. */
export function ApplyThemeColor({ values, typeValues, update }: ApplyThemeColorProps) {
  const runStep = useStep()
  return (
    <div className={styles.theme}>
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

const TYPES = [0, 1, 2].map(value => ({ label: String(value + 1), value }))
