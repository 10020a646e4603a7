/*
 * Works out the string that an element shows. The data of a complication's part come first, then
 * the stored text or the expression without a moment, and otherwise the expression is worked out
 * with the moment's readings, with weather names taken from the string resources. The letter case
 * is applied last, whatever the source. `useFontHeight` stands apart and has a missing font height
 * filled in through the store.
 */
import { useEffect } from 'react'
import type { Element } from '../../../share/types/element'
import { DEFAULT_TIMEOPTION } from '../../data/dataSources'
import { getDataSource, getExpressionResultList } from '../../data/expression/previewValues'
import { isActiveExpression } from '../../model/elements/expressions'
import { applyLetterCase } from '../../model/texts/textBoxStyle'
import type { ElementRecord } from '../../store/elementRecords'
import { useAppStore, useElementValue, useStateValue } from '../../store/hooks'
import { getComplicationData } from '../../store/select/complicationData'
import { getElementTimeOption, getTextExpression, getTextOfExpressionValue } from '../../store/select/expressionValues'
import { getCurrentStringResourceMap, getDefaultStringResourceMap } from '../../store/select/texts'
import { refreshFontHeight } from '../../store/watchface/texts'
import { useShown, useSurface } from '../surface'
import { getWeatherText, hasWeatherName } from '../values/weatherNames'
import { usePart } from './usePart'

/** What the element says: as it is stored, on the canvas, or at the moment. */
export function useText(id: string): string {
  const { getState } = useAppStore()
  const { isAlwaysOn } = useSurface()
  const { isPart, ask } = usePart(id)
  const segments = useElementValue(id, element => getTextExpression(element as Element, isAlwaysOn))
  const stored = useElementValue(id, ({ categories }) => categories.text?.properties.text.value ?? '')
  const clock = useElementValue(id, ({ categories: { date, digitalClockType } }) => ({ date, digitalClockType }))
  const letterCase = useElementValue(id, getLetterCase)
  const isWeather = hasWeatherName(segments)
  // The result isn't used: `getState` below reads without subscribing, so this is what redraws
  // weather texts when the string resources change.
  useStateValue(state => isWeather && state.stringResource, isWeather)

  const text = useShown(moment => {
    // Data that aren't a string, such as a number, give an empty text rather than the stored one.
    const part = ask(getComplicationData, moment)
    if (part) {
      return typeof part.data === 'string' ? part.data : ''
    }
    // A surface without a moment and an element without an expression end here; an expression that
    // gives no value falls back to the stored text.
    if (!moment || !segments) {
      return getTextOfExpressionValue(segments) ?? stored
    }
    const option = getElementTimeOption({ categories: clock } as Element, moment) ?? DEFAULT_TIMEOPTION
    const reading = getDataSource(moment, option)
    if (isWeather) {
      const [system, current] = [
        getDefaultStringResourceMap(getState(), 'system'),
        getCurrentStringResourceMap(getState(), 'all'),
      ]
      return getWeatherText(segments, reading, { system, current }, option)
    }
    return getExpressionResultList(segments, reading, option) ?? ''
  }, isPart || isActiveExpression(segments))
  return applyLetterCase(text, letterCase)
}

const getLetterCase = ({ categories }: ElementRecord) =>
  categories.textAppearance?.properties.letterCase.value ?? 'none'

/** Texts on a curve and their editors need the measured height of the font, which older documents lack. */
export function useFontHeight(id: string): void {
  const { dispatch } = useAppStore()
  // Without a font nothing is missing, and a height of 0 counts as measured.
  const isMissing = useElementValue(id, ({ categories }) => {
    const font = categories.textAppearance?.properties.font.value
    return font !== undefined && font.height === undefined
  })
  // A height that stays missing isn't asked for again, as the dependencies stay the same, so this
  // can't loop.
  useEffect(() => {
    if (isMissing) {
      dispatch(refreshFontHeight(id))
    }
  }, [id, isMissing, dispatch])
}
