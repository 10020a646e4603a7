import { useRef, useState } from 'react'
import { MAX_PIVOT_VALUE, MAX_ROTATE_ANGLE, MIN_PIVOT_VALUE, MIN_ROTATE_ANGLE } from '../../../share/constant/limits'
import { isElementAnalogHandInAnalogClock } from '../../model/elements/elementTypes'
import { useAppSelector, useAppStore } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { getRotationExpressionValues } from '../../store/select/expressionValues'
import { getDoNotShowAgain } from '../../store/select/preferences'
import { currentElementsTypes, getSelectedElements } from '../../store/select/selection'
import { setCurrentElementsProperty } from '../../store/watchface/properties'
import { pivotXEdit, pivotYEdit } from '../edits/position'
import { rotationEdit } from '../edits/rotation'
import { Notice } from '../Notice'
import { MovementEffect } from '../rows/MovementEffect'
import { NumberRow } from '../rows/NumberRow'
import styles from '../rows/rows.module.css'
import { useUndoable } from '../rows/useEdit'

const PIVOT_RANGE = { min: MIN_PIVOT_VALUE, max: MAX_PIVOT_VALUE }

/** The rotation of the selected elements, and the point it is about. The hands of a clock turn by themselves. */
export function Rotate() {
  const hasClockHand = useAppSelector(state => currentElementsTypes(state).some(isElementAnalogHandInAnalogClock))
  return (
    <>
      {!hasClockHand && (
        <div className={styles.two}>
          <Angle />
          <MovementEffect category="rotate" tagSelector={rotationEdit.tags.getValues} />
        </div>
      )}
      <div className={styles.two}>
        <NumberRow edit={pivotXEdit} title="Inner Pivot X" symbol="PX" {...PIVOT_RANGE} />
        <NumberRow edit={pivotYEdit} title="Inner Pivot Y" symbol="PY" {...PIVOT_RANGE} />
      </div>
    </>
  )
}

/** An element whose angle follows the watch can't turn by itself as well, and the designer is told so. */
function Angle() {
  const { getState } = useAppStore()
  const change = useUndoable()
  const [isWarned, setIsWarned] = useState(false)
  const openTags = useRef<() => void>(undefined)
  const clickTag = (open: () => void) => {
    if (!isTurningByItself(getState())) {
      return true
    }
    openTags.current = open
    setIsWarned(true)
    change(() => [setCurrentElementsProperty({ category: 'rotation', propName: 'enabled', propValue: false })])
    return false
  }
  const close = (isConfirmed: boolean) => {
    setIsWarned(false)
    if (isConfirmed) {
      openTags.current?.()
    }
  }
  return (
    <>
      <NumberRow
        edit={rotationEdit}
        title="Angle"
        symbol="°"
        min={MIN_ROTATE_ANGLE}
        max={MAX_ROTATE_ANGLE}
        onClickTag={clickTag}
      />
      {isWarned && <Notice silencer={SILENCER} message={WARNING_MSG} onClose={close} />}
    </>
  )
}

const SILENCER = 'rotate'

function isTurningByItself(state: RootState): boolean {
  const rotations = getSelectedElements(state).map(({ categories }) => categories.rotation)
  return (
    !getDoNotShowAgain(SILENCER)(state) &&
    rotations.every(Boolean) &&
    rotations.some(rotation => rotation?.properties.enabled.value) &&
    !getRotationExpressionValues(state).some(Boolean)
  )
}

const WARNING_MSG = [
  'When you use “Rotate > Angle” option for the',
  '“hands”, the “Rotation Properties” option will be',
  'automatically disabled. Hence, the hand',
  'movement will be controlled only by “Rotate >',
  'Angle” option',
].join(' \n')
