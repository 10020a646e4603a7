import { expect, test } from 'vitest'
import { getFunctions } from './functionHelp'
import { tagExpressionFunctions } from './functions'
import { ConvertedDataSource } from './sourceNames'
import { getTags } from './tags'

const getValues = (groups: readonly { options: readonly { value: string }[] }[]) =>
  groups.flatMap(({ options }) => options.map(({ value }) => value))

test('every tag that is offered has a name in the Watch Face Format, and the other way round', () => {
  expect(getValues(getTags('watch').text)).toEqual(Object.keys(ConvertedDataSource).map(tag => `[${tag}]`))
})

test('the project and the field decide what is offered', () => {
  const { text, number, icu } = getTags('mobile')
  expect(text.map(({ label }) => label)).toEqual([
    'DATE AND TIME',
    'GENERAL SETTING',
    'DEVICE INFORMATION',
    'SENSOR',
    'MOONPHASE',
  ])
  expect(getValues(text)).toHaveLength(83 - 18)
  expect(getValues(getTags('watch').number)).toHaveLength(83 - 18)
  expect(getValues(number)).toContain('[YEAR_S]')
  expect(icu).toHaveLength(1)
  expect(getFunctions('mobile').text.map(({ label }) => label)).toEqual(['ArithmeticFunctions', 'FormattingFunctions'])
})

test('the functions with help are those that can be called', () => {
  const names = getValues(getFunctions('watch').text).map(value => value.replace('()', ''))
  expect(names).toEqual(Object.keys(tagExpressionFunctions).filter(name => name !== 'icuText'))
})
