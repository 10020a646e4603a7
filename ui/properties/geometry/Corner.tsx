import { useAppSelector } from '../../store/hooks'
import { getHeightValues, getWidthValues } from '../../store/select/geometryValues'
import { radiusEdit } from '../edits/radius'
import { SliderRow } from '../rows/SliderRow'

/** The radius is at most half of the shortest side. */
export function Corner() {
  const max = useAppSelector(state => Math.min(...getWidthValues(state), ...getHeightValues(state)) / 2)
  return <SliderRow edit={radiusEdit} title="Radius" max={max} sliderStep={0.1} step={0.1} mixedValue={max / 2} />
}
