import { useCallback, useMemo } from 'react'
import type { DataSources } from '../../../share/types/dataSources'
import type { Element } from '../../../share/types/element'
import { isComplicationComponent, isComplicationSlotBound } from '../../model/elements/elementTypes'
import { useAppStore, useElementValue, useSteadyValue } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { type ComplicationPreview, getComplicationData } from '../../store/select/complicationData'
import { getParentOf } from '../../store/select/face'
import { useShown, useSurface } from '../surface'

type Question<Answer> = (state: RootState, part: Element, preview: ComplicationPreview) => Answer
/** Undefined for an element that is no part of a complication. */
export type AskPart = <Answer>(question: Question<Answer>, moment: DataSources | undefined) => Answer | undefined

/** The view is drawn again when the slot's settings change. Data that follow the moment come from `ask`. */
export function usePart(id: string): { isPart: boolean; ask: AskPart } {
  const { getState } = useAppStore()
  const { isEditable: isEditing, isStored: isDummy } = useSurface()
  // Empty for other elements, which are not to be drawn again when their picture changes.
  const own = useElementValue(id, ({ complicationField, categories: { text, image, range } }) => ({
    ...(complicationField && { complicationField, text, image, range }),
  }))
  const part = useMemo(() => {
    const { complicationField, ...categories } = own
    const element = { id, complicationField, categories } as Element
    return isComplicationComponent(element) && !isComplicationSlotBound(element) ? element : undefined
  }, [id, own])
  // The answers also depend on the slot's settings and the designer's texts.
  useSteadyValue(state => {
    const parent = part && getParentOf(state, id)
    return [parent?.categories.complicationSlotPreview, parent?.complicationTypes, part && state.stringResource]
  }, !!part)
  const ask = useCallback<AskPart>(
    (question, moment) => part && question(getState(), part, { isEditing, isDummy, moment }),
    [getState, part, isEditing, isDummy],
  )
  return { isPart: !!part, ask }
}

/** The data that a part of a complication shows; undefined for other elements. */
export function usePartData(id: string): ReturnType<typeof getComplicationData> {
  const { isPart, ask } = usePart(id)
  return useShown(useSurface(), moment => ask(getComplicationData, moment), isPart)
}
