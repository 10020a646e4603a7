import { MAX_STEP_GOAL } from '../../../share/constant/limits'
import { CheckBox } from '../../controls/CheckBox'
import { Form, FormLine, FormTitle } from '../../controls/dialog/Form'
import { NumberField } from '../../controls/fields/NumberField'
import { updateStepInfo } from '../../store/dataSource'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { getHealthDataStepGoal, getStepGoalSyncToDevice } from '../../store/select/settings'
import { setHealthStepGoal, setStepGoalSyncToDevice } from '../../store/setting'

/** The number of steps a day that is the goal, if the wearer's own does not count. */
export function HealthDataSetting() {
  const dispatch = useAppDispatch()
  const isSynced = useAppSelector(getStepGoalSyncToDevice)
  const goal = useAppSelector(getHealthDataStepGoal(false))
  const setGoal = (steps: number) => {
    dispatch(updateStepInfo({ SC_GOAL: steps }))
    dispatch(setHealthStepGoal(steps))
  }
  return (
    <Form>
      <FormTitle>Set Step Goal</FormTitle>
      <FormLine>
        <CheckBox
          title="Sync to device"
          values={[isSynced]}
          onChange={isOn => dispatch(setStepGoalSyncToDevice(isOn))}
        />
      </FormLine>
      <FormLine label="Steps (1 ~ 50000)">
        <NumberField
          label="Steps (1 ~ 50000)"
          min={1}
          max={MAX_STEP_GOAL}
          decimalPoint={0}
          disabled={isSynced}
          values={[goal]}
          onChange={setGoal}
        />
      </FormLine>
    </Form>
  )
}
