import type { ExpressionSegment } from '../../../share/types/expression'
import { getCommonValue } from '../../../share/util/lists'
import { useStateValue } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { getTextFieldResults } from '../../store/select/expressionValues'

type Runs = readonly ExpressionSegment[]
export type RunSelector = (state: RootState) => readonly (Runs | undefined)[]

/** Whether the texts of a field hold tags, and what they say at the moment. */
export function useTextTags(isOn: boolean, selector: RunSelector | undefined) {
  return useStateValue(state => {
    const texts = (isOn && selector?.(state)) || []
    const isTagged = texts.some(runs => runs?.some(({ format }) => format !== 'string'))
    const results = (isTagged && getTextFieldResults(state)) || []
    // A text may be empty, while "" would tell that there is no value.
    return { isTagged, result: getCommonValue(results) || undefined }
  }, isOn)
}
