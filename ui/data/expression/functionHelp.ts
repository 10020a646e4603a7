/*
 * Holds the help entries for the functions of the expression editor and picks those that suit a
 * project's profile and a kind of field. The entries are plain data: nothing here evaluates an
 * expression, so names and argument orders have to agree with the function library by hand. The
 * tables are gathered into labelled groups, which getFunctions filters once per profile and then
 * hands out again.
 */
import type { ProfileType } from '../../../share/types/projectDocument'
import { memoize } from '../../../share/util/memoize'
import { SUPPORTED_FORECAST_DAYS_DATASOURCES, SUPPORTED_FORECAST_HOURS_DATASOURCES } from '../forecast'
import { type FieldKind, type FunctionOption, filterGroups, type OptionGroup } from './tagGroups'

/**
 * Fills in what the arithmetic entries share. The value has empty parentheses, so a freshly
 * inserted "round()" doesn't pass isExpression until its argument is typed. The examples are fixed
 * texts, not computed results.
 */
const number = (
  label: string,
  value: string,
  description: string,
  expressionExample: string,
  examples: string,
): FunctionOption => ({ label, value, description, expressionExample, examples, type: 'number', profile: 'ALL' })

const lines = (...texts: string[]) => texts.join('\n')

// biome-ignore format: one function a line
export const arithmeticFunctions: readonly FunctionOption[] = [
  number('round(num)', 'round()', 'Round function to return the closest integer.', 'round(1.6)', '2'),
  number('floor(num)', 'floor()', "Floor function to return the greatest integer less than or equal to 'num'.", 'floor(1.6)', '1'),
  number('ceil(num)', 'ceil()', "Ceiling function to return the smallest integer that is greater than or equal to 'num'.", 'ceil(1.2)', '2'),
  number('sin(num)', 'sin()', 'Sine function.', 'sin(1)', '0.841'),
  number('cos(num)', 'cos()', 'Cosine function.', 'cos(1)', '0.54'),
  number('tan(num)', 'tan()', 'Tangent function.', 'tan(1)', '1.557'),
  number('asin(num)', 'asin()', 'Arcsine function.', 'asin(0.8414)', '1'),
  number('acos(num)', 'acos()', 'Arccosine function.', 'acos(0.54)', '1'),
  number('atan(num)', 'atan()', 'Arctangent function.', 'atan(1.557)', '1'),
  number('abs(num)', 'abs()', 'Absolute value function.', 'abs(-10)', '10'),
  number('clamp(num, min, max)', 'clamp()', "Clamps 'num' between an 'max' and 'min'.", 'clamp([ACC_A_X], -30, 60)', '-30~60'),
  number('deg(num)', 'deg()', 'Converts num from radians to degrees', 'deg(3.14159)', '180'),
  number('rad(num)', 'rad()', 'Converts num from degrees to radians', 'rad(180)', '3.142'),
  number('pow(base, exponent)', 'pow()', 'Returns the result of a base raised to a exponent', 'pow(12, 2)', '144'),
]

/**
 * The type is string because numberFormat returns text, even for digits alone. The samples fit a
 * SEC_MSEC of 1.234: times 10 it is 12.34, which "000.000" pads on both sides to "012.340".
 */
export const formattingFunctions: readonly FunctionOption[] = [
  {
    label: 'numberFormat(form,num)',
    value: 'numberFormat()',
    description:
      "Transform 'num' into the format of 'form'. 'form' can be composed of the following factors to control. (Number of digits can be specified) 0 : Fill the empty space with zero. # : Do not display places with no values . : means below the decimal point.",
    expressionExample: lines(
      'numberFormat("#.#", [SEC_MSEC])',
      'numberFormat("#.###", ([SEC_MSEC]*10))',
      'numberFormat("000.000", ([SEC_MSEC]*10))',
    ),
    examples: lines('1.2', '12.34', '012.340'),
    type: 'string',
    profile: 'ALL',
  },
]

/**
 * Both arguments must be literals, so a tag or a sum as the index is refused. Index 1 reads the
 * first stored step, because readForecast subtracts 1.
 */
export const sourceTypeFunctions: readonly FunctionOption[] = [
  {
    label: 'forecastHours(index,text)',
    value: 'forecastHours()',
    description: lines(
      'Forecast for the next few hours. Index starts from 1.',
      ...SUPPORTED_FORECAST_HOURS_DATASOURCES,
    ),
    expressionExample: lines(
      'forecastHours(1, "IS_AVAIL")',
      'forecastHours(1, "COND")',
      'forecastHours(1, "COND_NAME")',
    ),
    examples: lines('1', '8', 'SUNNY'),
    type: 'number or string',
    profile: 'watch',
  },
  {
    label: 'forecastDays(index,text)',
    value: 'forecastDays()',
    description: lines('Forecast for the next few days. Index starts from 1.', ...SUPPORTED_FORECAST_DAYS_DATASOURCES),
    expressionExample: lines(
      'forecastDays(1, "IS_AVAIL")',
      'forecastDays(1, "COND_DAY")',
      'forecastDays(1, "COND_DAY_NAME")',
    ),
    examples: lines('1', '8', 'SUNNY'),
    type: 'number or string',
    profile: 'watch',
  },
]

/**
 * Number fields get arithmetic alone, since a text result adds nothing to a property's value.
 */
const numberGroups = [{ label: 'ArithmeticFunctions', options: arithmeticFunctions }]
const textGroups = [
  ...numberGroups,
  { label: 'FormattingFunctions', options: formattingFunctions },
  { label: 'SourceTypeFunctions', options: sourceTypeFunctions },
]

/** The functions that the expression editor offers, always the same record for a profile. */
export const getFunctions = memoize(
  (profile: ProfileType): Record<FieldKind, readonly OptionGroup<FunctionOption>[]> => {
    // filterGroups compares profiles literally, so "ALL" must be in the list or the shared
    // functions would vanish. Any profile but "watch" loses both forecast entries and with them
    // their whole group.
    const profiles = ['ALL', profile]
    const text = filterGroups(textGroups, profiles)
    return { number: filterGroups(numberGroups, profiles), text, icu: text }
  },
)
