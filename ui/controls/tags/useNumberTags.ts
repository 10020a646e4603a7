import { getCommonValue } from '../../../share/util/lists'
import { useStateValue } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { getNumberFieldResults } from '../../store/select/expressionValues'
import { fixNumber } from '../fields/numberRules'

type NumberTags = {
  isOn: boolean
  values: readonly number[]
  min: number
  max: number
  decimalPoint: number
  tagSelector?: (state: RootState) => readonly (string | undefined)[]
}

/** The expressions of a number field, and what it gives with them at the moment. */
export function useNumberTags({ isOn, tagSelector, decimalPoint, ...field }: NumberTags) {
  return useStateValue(state => {
    const expressions = (isOn && tagSelector?.(state)) || []
    const [first = ''] = expressions
    const isTagged = expressions.some(Boolean)
    const results = isTagged ? getNumberFieldResults(state, { ...field, expressions }) : []
    const total = getCommonValue(results)
    const hasNoValue = isTagged && results.every(result => result === undefined)
    const isMixed = expressions.some(expression => (expression ?? '') !== first)
    return {
      isTagged,
      isMixed,
      /** The shared expression. */
      expression: isMixed ? '' : first,
      /** Nothing where the elements differ, and an empty text where their expressions give no number. */
      result: total === undefined ? (hasNoValue ? '' : undefined) : String(fixNumber(total, decimalPoint)),
    }
  }, isOn)
}
