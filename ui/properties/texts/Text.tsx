import { useEffect, useRef } from 'react'
import type { TextFieldHandle } from '../../controls/fields/TextField'
import { isElementDigitalClock } from '../../model/elements/elementTypes'
import { beginEditing } from '../../store/finishEditing'
import { useAppSelector } from '../../store/hooks'
import { getTextExpressionValues } from '../../store/select/expressionValues'
import { getSelectedElements } from '../../store/select/selection'
import { textEdit } from '../edits/text'
import { TextRow } from '../rows/TextRow'

/** The words of the selected texts, with the tags in them. */
export function Text() {
  const field = useRef<TextFieldHandle>(null)
  const isClock = useAppSelector(state => getSelectedElements(state).every(isElementDigitalClock))
  useEffect(() => dropAtSelection(field), [])
  return (
    <TextRow
      ref={field}
      edit={textEdit}
      label="Text"
      tagType={isClock ? 'icu' : 'text'}
      expressionSelector={getTextExpressionValues}
    />
  )
}

/** A text that is still being typed while something else gets selected is for no layer at all. */
function dropAtSelection(field: { current: TextFieldHandle | null }): () => void {
  let stop = () => {}
  const begin = () => {
    stop = beginEditing({
      reasons: ['selection'],
      finish: () => {
        field.current?.blur()
        begin()
      },
    })
  }
  begin()
  return () => stop()
}
