/*
 * Lays out the stroke controls of the properties panel: a thickness slider up to the shared limit,
 * bound to one edit made at module load, and the colour selector.
 */
import { MAX_STROKE_THICKNESS_VALUE } from '../../../share/constant/limits'
import { getStrokeThicknessValues } from '../../store/select/geometryValues'
import { StrokeColorSelector } from '../colors/ColorSelector'
import { editProperty } from '../edits/edit'
import { SliderRow } from '../rows/SliderRow'

const thickness = editProperty('stroke', 'thickness', getStrokeThicknessValues)

export const Stroke = () => (
  <>
    <SliderRow edit={thickness} label="Thickness" max={MAX_STROKE_THICKNESS_VALUE} />
    <StrokeColorSelector />
  </>
)
