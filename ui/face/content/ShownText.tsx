import type { ReactNode } from 'react'
import type { Element } from '../../../share/types/element'
import { DEFAULT_TIMEOPTION } from '../../data/dataSources'
import { getDataSource, getExpressionResultList } from '../../data/expression/previewValues'
import { isComplicationComponent } from '../../model/elements/elementKinds'
import { isActiveExpression } from '../../model/elements/expressions'
import { applyLetterCase, splitAtColons } from '../../model/texts/textBoxStyle'
import type { ElementRecord } from '../../store/elementRecords'
import { useElementValue, useStateValue } from '../../store/hooks'
import { getElementTimeOption, getTextExpression, getTextOfExpressionValue } from '../../store/select/expressionValues'
import { getCurrentStringResourceMap, getDefaultStringResourceMap } from '../../store/select/texts'
import { useShown, useSurface } from '../surface'
import { getWeatherText, hasWeatherName } from '../values/weatherNames'
import { usePartData } from './usePart'

type ShownTextProps = { id: string; children: (text: string) => ReactNode }

/**
 * Draws what the element says: as it is stored, on the canvas, or at the moment. A new text redraws nothing else, since
 * a face can have many that follow the time.
 */
export function ShownText({ id, children }: ShownTextProps) {
  const isPart = useElementValue(id, element => isComplicationComponent(element as Element))
  return isPart ? <PartText id={id}>{children}</PartText> : <OwnText id={id}>{children}</OwnText>
}

function PartText({ id, children }: ShownTextProps) {
  const data = usePartData(id)?.data
  const letterCase = useElementValue(id, getLetterCase)
  return children(typeof data === 'string' ? applyLetterCase(data, letterCase) : '')
}

function OwnText({ id, children }: ShownTextProps) {
  const surface = useSurface()
  const { store, isAlwaysOn } = surface
  const own = useElementValue(id, element => ({
    segments: getTextExpression(element as Element, isAlwaysOn),
    stored: element.categories.text?.properties.text.value ?? '',
    letterCase: getLetterCase(element),
    date: element.categories.date,
    digitalClockType: element.categories.digitalClockType,
  }))
  const { segments, stored, letterCase, date, digitalClockType } = own
  const isWeather = hasWeatherName(segments)
  useStateValue(state => isWeather && state.stringResource, isWeather)

  const text = useShown(
    surface,
    moment => {
      if (!moment || !segments) {
        return getTextOfExpressionValue(segments) ?? stored
      }
      const clock = { categories: { date, digitalClockType } } as Element
      const option = getElementTimeOption(clock, moment) ?? DEFAULT_TIMEOPTION
      const reading = getDataSource(moment, option)
      if (isWeather) {
        const system = getDefaultStringResourceMap(store.getState(), 'system')
        return getWeatherText(
          segments,
          reading,
          { system, current: getCurrentStringResourceMap(store.getState(), 'all') },
          option,
        )
      }
      return getExpressionResultList(segments, reading, option) ?? ''
    },
    isActiveExpression(segments),
  )
  return children(applyLetterCase(text, letterCase))
}

const getLetterCase = ({ categories }: ElementRecord) =>
  categories.textAppearance?.properties.letterCase.value ?? 'none'

/** The characters of a text. Between colons that blink they keep their own opacity. */
export const drawLetters = (text: string, steadyOpacity: number | undefined): ReactNode =>
  steadyOpacity === undefined
    ? text
    : splitAtColons(text).map((piece, index) =>
        piece === ':' ? (
          piece
        ) : (
          // biome-ignore lint/suspicious/noArrayIndexKey: a piece is its place
          <tspan key={index} fillOpacity={steadyOpacity}>
            {piece}
          </tspan>
        ),
      )
