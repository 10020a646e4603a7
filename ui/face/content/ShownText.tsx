/*
 * Finds the text that an element shows and keeps it up to date. A part of a complication takes it
 * from usePartData. Other elements go through useOwnText, which returns a function that reads the
 * text for a moment, and tells whether the text is live. ShownText hands the string to its
 * children to draw, while Letters has it written straight into a tspan where it can. The letter
 * case is applied on both ways.
 */
import { type ReactNode, useRef } from 'react'
import type { Element } from '../../../share/types/element'
import { DEFAULT_TIMEOPTION } from '../../data/dataSources'
import { getDataSource, getExpressionResultList } from '../../data/expression/previewValues'
import { isComplicationComponent } from '../../model/elements/elementTypes'
import { isActiveExpression } from '../../model/elements/expressions'
import { applyLetterCase, splitAtColons } from '../../model/texts/textBoxStyle'
import type { ElementRecord } from '../../store/elementRecords'
import { useElementValue, useSteadyValue } from '../../store/hooks'
import { getElementTimeOption, getTextExpression, getTextOfExpressionValue } from '../../store/select/expressionValues'
import { getCurrentStringResourceMap, getDefaultStringResourceMap } from '../../store/select/texts'
import { type Shown, useNumbers, useShown, useSurface } from '../surface'
import { getWeatherText, hasWeatherName } from '../values/weatherNames'
import { usePartData } from './usePart'

type ShownTextProps = { id: string; children: (text: string) => ReactNode }

/**
 * Draws the element's text: as it is stored, on the canvas, or at the moment. A new text redraws nothing else, since a
 * face can have many that follow the time.
 */
export function ShownText({ id, children }: ShownTextProps) {
  // Two components instead of a condition in one: each calls its own hooks, and React needs the
  // same hooks on each render of a component.
  return useIsPart(id) ? <PartText id={id}>{children}</PartText> : <OwnText id={id}>{children}</OwnText>
}

type LettersProps = { id: string; cut: (text: string) => string; steadyOpacity: number | undefined }

/** The element's text in the characters of a font. Between blinking colons these keep their own opacity. */
export function Letters({ id, cut, steadyOpacity }: LettersProps) {
  const isPart = useIsPart(id)
  // Steady pieces need tspans of their own, and the text of a part arrives by rendering. Only what
  // is left can be written as a plain string.
  return isPart || steadyOpacity !== undefined ? (
    <ShownText id={id}>{text => drawLetters(cut(text), steadyOpacity)}</ShownText>
  ) : (
    <OwnLetters id={id} cut={cut} />
  )
}

const useIsPart = (id: string) => useElementValue(id, isComplicationComponent)

function PartText({ id, children }: ShownTextProps) {
  const data = usePartData(id)?.data
  const letterCase = useElementValue(id, getLetterCase)
  // Data that is missing or not a string shows as an empty text.
  return children(typeof data === 'string' ? applyLetterCase(data, letterCase) : '')
}

function OwnText({ id, children }: ShownTextProps) {
  const { read, isLive } = useOwnText(id)
  return children(useShown(useSurface(), read, isLive))
}

/** Most texts of a face are written into their nodes, which draws no view. */
function OwnLetters({ id, cut }: Pick<LettersProps, 'id' | 'cut'>) {
  const node = useRef<SVGTSpanElement>(null)
  const { read, isLive } = useOwnText(id)
  const write = (target: SVGTSpanElement, moment: Shown) => {
    const text = cut(read(moment))
    // A text often outlasts the moment: a clock without seconds reads "12:30" many times over, and
    // the node is then left alone.
    if (target.textContent !== text) {
      target.textContent = text
    }
  }
  useNumbers(useSurface(), node, write, isLive)
  // The tspan has no children here, so React doesn't overwrite the text that was written into it.
  return <tspan ref={node} />
}

function useOwnText(id: string): { read: (moment: Shown) => string; isLive: boolean } {
  const { store, isAlwaysOn, ignoresLanguage } = useSurface()
  const own = useElementValue(id, element => ({
    segments: getTextExpression(element, isAlwaysOn),
    stored: element.categories.text?.properties.text.value ?? '',
    letterCase: getLetterCase(element),
    date: element.categories.date,
    digitalClockType: element.categories.digitalClockType,
  }))
  const { segments, stored, letterCase, date, digitalClockType } = own
  const isWeather = hasWeatherName(segments)
  // The value isn't needed, only the subscription: say reads the string resources with getState,
  // which by itself would bring no new render when they change. Texts without weather names select
  // false and so don't follow them.
  useSteadyValue(state => isWeather && state.stringResource, isWeather)

  const say = (moment: Shown) => {
    // Without a moment or segments, the text comes from the expression's stored value, and from
    // the plain stored text if that gives null or undefined. An empty string is kept.
    if (!moment || !segments) {
      return getTextOfExpressionValue(segments) ?? stored
    }
    // The element made here has just these two categories. Whatever else getElementTimeOption
    // comes to need must be added to the selection above.
    const clock = { categories: { date, digitalClockType } } as Element
    const option = getElementTimeOption(clock, moment, ignoresLanguage) ?? DEFAULT_TIMEOPTION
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
  }
  // The case is applied last, so it covers stored, weather and computed texts alike.
  return { read: moment => applyLetterCase(say(moment), letterCase), isLive: isActiveExpression(segments) }
}

const getLetterCase = ({ categories }: ElementRecord) =>
  categories.textAppearance?.properties.letterCase.value ?? 'none'

/**
 * "12:30" becomes "12", ":" and "30". The numbers get the steady opacity, while the colon stays
 * bare and follows the text around it.
 */
const drawLetters = (text: string, steadyOpacity: number | undefined): ReactNode =>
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
