import type { CategoryKey } from '../../../share/types/category'
import { useAppSelector } from '../../store/hooks'
import { TextRow } from '../rows/TextRow'
import { PartRows } from './PartRows'
import { getPartEdits } from './partEdits'

const TITLES: Partial<Record<CategoryKey, string>> = {
  longText: 'Test Long Text',
  shortTitle: 'Test Title',
  longTitle: 'Test Title',
}

/** A text of the slot. Only the canvas shows what is typed for it; a watch has its own data. */
export function ComplicationText({ field }: { field: CategoryKey }) {
  const { getParts, text } = getPartEdits(field)
  const isThere = useAppSelector(state => getParts(state).length > 0)
  return (
    isThere && (
      <>
        <TextRow edit={text} title={TITLES[field] ?? 'Test Text'} />
        <PartRows field={field} isTurnable />
      </>
    )
  )
}
