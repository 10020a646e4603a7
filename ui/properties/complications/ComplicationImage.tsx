import type { CategoryKey } from '../../../share/types/category'
import { useAppSelector, useAppStore } from '../../store/hooks'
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
  const { getState, dispatch } = useAppStore()
  const change = useUndoable()
  const { getParts, displayName } = getPartEdits(field)
  const { values } = useEdit(displayName)
  const isThere = useAppSelector(state => getParts(state).length > 0)
  const [name = ''] = values
  return (
    isThere && (
      <>
        <ImageDroppableArea
          title={TITLES[field] ?? 'Test Icon'}
          displayName={values.every(value => value === name) ? name : ''}
          folder="image"
          onChoose={file => {
            // Copying takes a while. The change is a step of its own, for these very parts.
            for (const { id } of getParts(getState())) {
              const value = { id, category: 'image', property: 'image' } as const
              dispatch(
                importImage({
                  resourceId: file.name,
                  srcFile: file.path,
                  load: false,
                  param: { type: 'changeRemote', value },
                }),
              )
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
