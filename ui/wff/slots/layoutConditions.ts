import type { ComplicationData } from '../vocabulary'

/** True when the provider has filled one of the fields, or none of them where they must be empty. */
type Test = string

const filled = (...fields: ComplicationData[]): Test => {
  const tests = fields.map(field => `[COMPLICATION.${field}] != null`)
  return tests.length > 1 ? `(${tests.join(' || ')})` : tests.join('')
}
const empty = (field: ComplicationData): Test => `[COMPLICATION.${field}] == null`

const test = (field: ComplicationData, isFilled: boolean): Test => (isFilled ? filled(field) : empty(field))
const getShortTests = (title: boolean, icon: boolean) => [test('TITLE', title), test('MONOCHROMATIC_IMAGE', icon)]
const getLongTests = (title: boolean, icon: boolean, image: boolean) => [
  ...getShortTests(title, icon),
  test('SMALL_IMAGE', image),
]
const icon = filled('MONOCHROMATIC_IMAGE')
const textOrTitle = filled('TEXT', 'TITLE')
const textAndTitle = [filled('TEXT'), filled('TITLE')]

/** The fields that a provider has to fill for each layout. */
const LAYOUT_TESTS: Readonly<Record<string, readonly Test[]>> = {
  shortText: getShortTests(false, false),
  shortTextIcon: getShortTests(false, true),
  shortTextTitle: getShortTests(true, false),
  shortTextIconTitle: getShortTests(true, true),
  longText: getLongTests(false, false, false),
  longTextIcon: getLongTests(false, true, false),
  longTextImage: getLongTests(false, false, true),
  longTextTitle: getLongTests(true, false, false),
  longTextIconTitle: getLongTests(true, true, false),
  longTextImageTitle: getLongTests(true, false, true),
  longTextIconImage: getLongTests(false, true, true),
  longTextIconImageTitle: getLongTests(true, true, true),
  rangeIconTextTitle: [icon, ...textAndTitle],
  rangeIconText: [icon, textOrTitle],
  rangeIconTitle: [icon, textOrTitle],
  rangeIcon: [icon],
  rangeTextTitle: textAndTitle,
  rangeText: [textOrTitle],
  rangeTitle: [textOrTitle],
}

/** The tests that tell each layout from the others. A layout that none tells apart keeps all its tests. */
export function getDistinctConditions(layouts: readonly string[]): string[] {
  const lists = layouts.map(layout => LAYOUT_TESTS[layout] ?? [])
  return lists.map(tests => {
    const distinct = tests.filter(one => !lists.every(list => list.includes(one)))
    return (distinct.length > 0 ? distinct : tests).join(' && ')
  })
}
