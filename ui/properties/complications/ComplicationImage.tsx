import type { CategoryKey } from '../../../share/types/category'
import { getCommonValue } from '../../../share/util/lists'
import { requestImport } from '../../model/creation/importRequests'
import { useAppDispatch, useStateValue } from '../../store/hooks'
import { importImage } from '../../store/watchface/imageImports'
import { setProperty } from '../../store/watchface/properties'
import { useEdit, useUndoable } from '../rows/useEdit'
import { ImageDroppableArea } from './ImageDroppableArea'
import { PartRows } from './PartRows'
import { getPartEdits } from './partEdits'

const TITLES: Partial<Record<CategoryKey, string>> = {
  smallImage: 'Test Small Image',
  largeImage: 'Test Photo Image',
}

/** An image of the slot. The one that is chosen for it is for the canvas alone. */
export function ComplicationImage({ field }: { field: CategoryKey }) {
  const dispatch = useAppDispatch()
  const change = useUndoable()
  const { getParts, displayName } = getPartEdits(field)
  const { values } = useEdit(displayName)
  const ids = useStateValue(state => getParts(state).map(({ id }) => id))
  return (
    ids.length > 0 && (
      <>
        <ImageDroppableArea
          title={TITLES[field] ?? 'Test Icon'}
          displayName={getCommonValue(values) ?? ''}
          folder="image"
          onChoose={file => {
            // A dropped file is found, and then copied, while the designer goes on: it is for the parts that were shown.
            for (const id of ids) {
              const value = { id, category: 'image', property: 'image' } as const
              dispatch(importImage(requestImport(file, { type: 'changeRemote', value })))
            }
          }}
          onDelete={() =>
            change(state =>
              getParts(state).flatMap(({ id }) => [
                setProperty({ id, category: 'image', propName: 'image', propValue: '' }),
                setProperty({ id, category: 'image', propName: 'displayName', propValue: '' }),
              ]),
            )
          }
        />
        <PartRows field={field} />
      </>
    )
  )
}
