import { useState } from 'react'
import { SpokenText } from '../controls/SpokenText'
import { useSteadyValue } from '../store/hooks'
import type { RootState } from '../store/rootReducer'
import { getAbsXValues, getAbsYValues } from '../store/select/geometryValues'
import { getLayerRows } from '../store/select/layerRows'
import { getSingleElement } from '../store/select/selection'

type Place = { id: string; corner: string; order: string }

/** Tells screen readers the place to which a key or a command has brought the selected layer. */
export function SpokenPlace() {
  const place = useSteadyValue(getPlace)
  const [last, setLast] = useState({ place, text: '' })
  if (place && place !== last.place) {
    setLast({ place, text: last.place?.id === place.id ? describeMove(last.place, place) : '' })
  }
  return <SpokenText>{last.text}</SpokenText>
}

/** Undefined during a gesture, so that only its end is told. */
function getPlace(state: RootState): Place | undefined {
  const element = state.watchface.open ? undefined : getSingleElement(state)
  if (!element) {
    return undefined
  }
  const { id } = element
  const row = getLayerRows(state).find(one => one.id === id)
  return {
    id,
    corner: `X ${getAbsXValues(state)[0]}, Y ${getAbsYValues(state)[0]}`,
    order: row ? `${row.position} of ${row.siblings}` : '',
  }
}

function describeMove(from: Place, to: Place): string {
  // A field for the place tells its number itself.
  const isMoved = from.corner !== to.corner && !document.activeElement?.matches('input')
  return [isMoved && to.corner, from.order !== to.order && to.order].filter(Boolean).join(', ')
}
