import type { CategoryKey } from '../../../share/types/category'
import type { ColorPart } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import type { ExpressionSegment, PropertyExpression } from '../../../share/types/expression'
import type { Property } from '../../../share/types/property'
import type { PropertyName, PropertyPlace } from '../../../share/types/propertyChange'
import type { HourFormat } from '../../../share/types/propertyValues'
import { memoize } from '../../../share/util/memoize'
import { isExpression } from '../../data/expression/readableExpressions'
import { getExpressionResults } from '../../data/expression/segments'
import { getTimeExpression } from '../../data/expression/timeExpressions'
import { getDigitalClockHourFormatValue, getDigitalClockLeadingZeroValue } from './elementAccessors'
import { getProperty } from './elementProperties'

export type ExpressionChange = PropertyPlace & {
  /** The coordinate of a position, which has an expression for each of them. */
  detailPropName?: 'x' | 'y'
  value?: string
  result?: ExpressionSegment[]
}
export type ExpressionUpdate = { id: string } & ExpressionChange

/** Changes the element. An empty text removes the expression; an unknown property is left alone. */
export function handleUpdateExpression(element: Element, update: ExpressionUpdate): void {
  const property = getProperty(element, update.category, update.propName)
  if (!property) {
    return
  }
  const expression = update.result ?? (update.value || undefined)
  const turning = element.categories.rotation?.properties.enabled
  if (turning && expression !== undefined && update.category === 'rotate') {
    // The watch has one angle for a hand, which can't follow an expression and turn by itself, too.
    turning.value = false
  }
  if (update.detailPropName === undefined) {
    setOrRemove(property, 'expression', expression)
    return
  }
  const details = typeof property.expression === 'object' ? property.expression : {}
  setOrRemove(details, update.detailPropName, expression)
  // To remove an expression where there is none changes nothing, and costs no undo step.
  if (expression !== undefined) {
    property.expression = details
  }
}

/** Stores a text's expression as runs, with the results that they have by default. */
export function updateTextExpression(element: Element, text: string): void {
  handleUpdateExpression(element, {
    id: element.id,
    category: 'text',
    propName: 'text',
    result: getExpressionResults(text),
  })
}

/** The expression as it is stored. */
export function getStoredExpression<Key extends CategoryKey>(
  element: Element,
  category: Key,
  property: PropertyName<Key>,
  detail?: 'x' | 'y',
): PropertyExpression | undefined {
  const expression = getProperty(element, category, property)?.expression
  return detail === undefined ? expression : (expression as Record<string, string> | undefined)?.[detail]
}

/** Whether any property of the element follows the watch's data. */
export function hasExpression(element: Element): boolean {
  return Object.values(element.categories).some(category =>
    Object.values(category?.properties ?? {}).some(property =>
      isActiveExpression((property as Property | undefined)?.expression),
    ),
  )
}

export const hasRangeExpression = (element: Element): boolean =>
  (['value', 'min', 'max'] as const).some(property => isComplete(getStoredExpression(element, 'range', property)))

export const hasTextExpression = (element: Element): boolean =>
  isActiveExpression(element.categories.text?.properties.text.expression)

export const hasColorExpression = (element: Element, part: ColorPart = 'color'): boolean =>
  isComplete(getStoredExpression(element, part, 'color'))

/** Whether the expression is complete. One that was left unfinished changes nothing. */
const isComplete = (expression: PropertyExpression | undefined): boolean =>
  typeof expression === 'string' && isExpression(expression)

/** A clock with hours, minutes and seconds leaves the seconds out while the watch is in its always-on mode. */
export function getDigitalClockTextExpression(clock: Element, forAlwaysOn: boolean): ExpressionSegment[] | undefined {
  if (!forAlwaysOn || clock.timeFormat !== 'hms') {
    return clock.categories.text?.properties.text.expression
  }
  return getTextWithoutSeconds(getDigitalClockHourFormatValue(clock), getDigitalClockLeadingZeroValue(clock))
}

/** The runs of the time without seconds, always as the same list, so that a view of it has nothing to redraw. */
const getTextWithoutSeconds = memoize((hourFormat: HourFormat, leadingZero: boolean) =>
  getExpressionResults(getTimeExpression(hourFormat, leadingZero, true).hms),
)

function setOrRemove(record: object, key: string, value: unknown): void {
  if (value === undefined) {
    Reflect.deleteProperty(record, key)
  } else {
    Object.assign(record, { [key]: value })
  }
}

export function isActiveExpression(expression: PropertyExpression | undefined): boolean {
  if (Array.isArray(expression)) {
    return expression.some(({ format }) => format === 'expression')
  }
  if (expression && typeof expression === 'object') {
    return Object.values(expression).some(Boolean)
  }
  return !!expression
}
