import { expect, test } from 'vitest'
import type { DataSourceTag } from '../../../share/types/dataSources'
import { isUnsupportedDataSource } from '../unsupportedDataSources'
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
  const all = getTags('watch')
  const isLacking = (value: string) => isUnsupportedDataSource('mobile', value.slice(1, -1) as DataSourceTag)
  expect(getValues(text)).toEqual(getValues(all.text).filter(value => !isLacking(value)))
  const words = getValues(all.text).filter(value => !getValues(all.number).includes(value))
  expect(words.join(' ')).toBe(
    '[SEC_Z] [MIN_Z] [HOUR_0_11_Z] [HOUR_1_12_Z] [HOUR_0_23_Z] [HOUR_1_24_Z] [DAY_1_31_Z] [DAY_WEEK_F] [DAY_WEEK_S]' +
      ' [MON_Z] [MON_F] [MON_S] [TMZN_ABB] [TMZN_ID] [AMPM] [LANG_LOC] [MOON_TY_NAME] [WTHR_COND_NAME]',
  )
  expect(getValues(number)).toContain('[YEAR_S]')
  expect(icu).toHaveLength(1)
  expect(getFunctions('mobile').text.map(({ label }) => label)).toEqual(['ArithmeticFunctions', 'FormattingFunctions'])
})

test('the functions with help are those that can be called', () => {
  const names = getValues(getFunctions('watch').text).map(value => value.replace('()', ''))
  expect(names).toEqual(Object.keys(tagExpressionFunctions).filter(name => name !== 'icuText'))
})
