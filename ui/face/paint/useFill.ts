import { useMemo } from 'react'
import { useElementValue } from '../../store/hooks'
import { type Fill, getFill } from '../values/fills'
import type { Surroundings } from '../values/surroundings'
import { useTint } from './useColor'

export function useFill(id: string, around: Surroundings): Fill {
  const tint = useTint(id, around)
  const category = useElementValue(id, ({ categories }) => categories.color)
  return useMemo(() => getFill(category, tint, around.isClipper), [category, tint, around.isClipper])
}
