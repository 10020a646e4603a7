import { MAX_STEP_GOAL } from '../../../share/constant/limits'
import { CollapseComponent } from '../../controls/CollapseComponent'
import { updateHeartRateInfo, updateStepInfo } from '../../store/dataSource'
import { useAppDispatch } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { SliderComponent } from './SliderComponent'

export function HealthData() {
  const dispatch = useAppDispatch()
  return (
    <CollapseComponent title="health">
      <SliderComponent
        title="Step count"
        max={MAX_STEP_GOAL}
        selector={getSteps}
        onChange={SC => dispatch(updateStepInfo({ SC }))}
      />
      <SliderComponent
        title="Heart rate"
        max={240}
        selector={getHeartRate}
        onChange={HR => dispatch(updateHeartRateInfo({ HR }))}
      />
    </CollapseComponent>
  )
}
const getSteps = ({ datasource }: RootState) => datasource.SC
const getHeartRate = ({ datasource }: RootState) => datasource.HR
