import { expect, test } from 'vitest'
import type { CategoryKey } from '../../../share/types/category'
import { newDataSources } from '../../data/dataSources'
import { AnalogHandElementSec, ColonElement, DateElement } from '../../model/templates/elementTemplates'
import { make, makeSlot } from '../../model/testScene'
import { openTestFace } from '../testStore'
import { getElementTimeOption, getExpressionEnabled } from './expressionValues'

test.each<[string[], CategoryKey[]]>([
  [[], ['placement', 'rotate', 'color']],
  [
    ['image', 'slot text'],
    ['placement', 'rotate', 'color'],
  ],
  [
    ['image', 'colon'],
    ['placement', 'rotate'],
  ],
  [['image', 'second'], []],
  [['slot'], []],
  [['slot bound'], []],
])('with %j selected, expressions may change %j', (ids, allowed) => {
  const elements = [make('image'), make('colon', ColonElement), make('second', AnalogHandElementSec)]
  const state = openTestFace([...elements, makeSlot('slot', [0, 0, 90, 90])], ids).getState()
  const categories: CategoryKey[] = ['placement', 'rotate', 'color']
  expect(categories.filter(category => getExpressionEnabled(state, category))).toEqual(allowed)
})

test.each([
  [[], 'de_DE', 'de-DE'],
  [['en_US', 'de_DE'], 'de_DE', 'de-DE'],
  [['en_US', 'de_DE'], 'ko_KR', 'en-US'],
])('a date in %j, on a watch in %s, speaks %s', (value, LANG_LOC, locale) => {
  const date = make('date', DateElement)
  Object.assign(date.categories.date?.properties ?? {}, { language: { value } })
  expect(getElementTimeOption(date, newDataSources({ LANG_LOC }))).toMatchObject({ locale })
})
