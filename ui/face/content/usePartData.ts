import { useMemo } from 'react'
import type { Element } from '../../../share/types/element'
import { isComplicationComponent, isComplicationSlotBound } from '../../model/elements/elementKinds'
import { useAppStore, useElementValue, useStateValue } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { type ComplicationPreview, getComplicationData } from '../../store/select/complicationData'
import { getParentOf } from '../../store/select/face'
import { useShown, useSurface } from '../surface'

/** Asks for the data of a complication's part; `read` gets nothing for other elements. */
export function usePartAnswer<Answer>(
  id: string,
  read: (state: RootState, part: Element, preview: ComplicationPreview) => Answer | undefined,
): Answer | undefined {
  const { getState } = useAppStore()
  const { isEditable, isStored } = useSurface()
  const own = useElementValue(id, ({ complicationField, categories: { text, image, range } }) => ({
    ...{ complicationField, text, image, range },
  }))
  const part = useMemo(() => {
    const { complicationField, ...categories } = own
    const element = { id, complicationField, categories } as Element
    return isComplicationComponent(element) && !isComplicationSlotBound(element) ? element : undefined
  }, [id, own])
  // The slot's settings and the editor's texts decide too.
  useStateValue(state => {
    const slot = part && getParentOf(state, id)
    return [slot?.categories.complicationSlotPreview, slot?.complicationTypes, part && state.stringResource]
  }, !!part)
  return useShown(
    moment => part && read(getState(), part, { isEditing: isEditable, isDummy: isStored, moment }),
    !!part,
  )
}

/** What a part of a complication shows; nothing for other elements. */
export const usePartData = (id: string) => usePartAnswer(id, getComplicationData)
