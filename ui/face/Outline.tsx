import { useElementValue, useSteadyValue } from '../store/hooks'
import { isSelectedElement } from '../store/select/selection'
import { LAYER_COLORS } from '../store/variables'
import paint from './paint/paint.module.css'

/** The edge of a layer in its colour. Selected layers have an edge of their own. */
export function Outline({ id }: { id: string }) {
  const isSelected = useSteadyValue(state => isSelectedElement(state, id))
  const color = useElementValue(id, ({ layerItemColor }) => LAYER_COLORS[layerItemColor])
  return isSelected ? null : <div className={paint.outline} style={{ boxShadow: `0 0 0 1px ${color}` }} />
}
