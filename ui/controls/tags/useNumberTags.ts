import { useStateValue } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { getNumberFieldResult } from '../../store/select/expressionValues'

type NumberTags = {
  isOn: boolean
  values: readonly number[]
  min: number
  max: number
  tagSelector?: (state: RootState) => readonly (string | undefined)[]
}

/** What the expressions of a number field are, and what it gives with them at the moment. */
export function useNumberTags({ isOn, tagSelector, ...field }: NumberTags) {
  return useStateValue(state => {
    const expressions = (isOn && tagSelector?.(state)) || []
    const [first = ''] = expressions
    const isTagged = expressions.some(Boolean)
    const isMixed = expressions.some(expression => (expression ?? '') !== first)
    return {
      isTagged,
      isMixed,
      /** The one that all share. */
      expression: isMixed ? '' : first,
      result: isTagged ? getNumberFieldResult(state, { ...field, expressions }) : undefined,
    }
  }, isOn)
}
