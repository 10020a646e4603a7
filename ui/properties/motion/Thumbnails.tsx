/*
 * Shows, adds and deletes the still pictures of one selected animation, with one place for each of
 * its styles. A selector turns the element into a list of picture paths, and the position in that
 * list is the index that both the import dialog and the delete action receive. Adding opens the
 * import dialog, while deleting asks first and then goes through the undoable change.
 */
import { Plus, Trash2 } from 'lucide-react'
import { ButtonTextSmall, IconButton } from '../../controls/Button'
import { MediaPicture } from '../../face/MediaPicture'
import { getOwnThumbnail } from '../../model/styles/shownResource'
import { openDialog } from '../../store/dialogs'
import { setImportMultimediaThumbnailDialogWrapperState } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { selectValues } from '../../store/select/selectedValues'
import { getStyleResource } from '../../store/select/styles'
import { removeTriggerThumbnailInfo } from '../../store/watchface/media'
import { idleImageEdit } from '../edits/playback'
import { CheckRow } from '../rows/CheckRow'
import rows from '../rows/rows.module.css'
import { useUndoable } from '../rows/useEdit'
import cells from '../styles/StyleGrid.module.css'
import styles from './motion.module.css'

/** The pictures of each animated element and of its styles; "" where there is none. */
const getThumbnails = selectValues(element => {
  // The first style's entry is dropped and the element's own thumbnail put in its place, so the
  // other positions still match their styles. An element without styles ends up with a list of
  // one.
  const [, ...others] = getStyleResource(element).map(style => style.thumbnail?.path ?? '')
  return element.categories.trigger && [getOwnThumbnail(element) ?? '', ...others]
})

/** The designer's own pictures for a single animation, shown while it does not play. */
export function Thumbnails() {
  // More than one list means that several animations are selected, and then nothing is drawn,
  // since an index would not say whose picture is meant.
  const [pictures, ...others] = useAppSelector(getThumbnails)
  const { addThumbnail, deleteThumbnail } = useThumbnailEdits()
  if (!pictures || others.length > 0) {
    return null
  }
  // Without styles the buttons sit in the heading, and with styles they sit at each picture. So
  // [''] shows just an Add button in the heading, while ['', ''] shows two Add buttons in the
  // list.
  const hasStyles = pictures.length > 1
  const hasPicture = pictures.some(Boolean)
  return (
    <div className={rows.stacked}>
      <div className={styles.heading}>
        Import Thumbnail
        {!hasStyles &&
          (hasPicture ? (
            <ButtonTextSmall onClick={() => deleteThumbnail(0)}>Delete</ButtonTextSmall>
          ) : (
            <IconButton label="Add" onClick={() => addThumbnail(0)}>
              <Plus className="icon" />
            </IconButton>
          ))}
      </div>
      {hasPicture && <CheckRow edit={idleImageEdit} title="Set also as idle image on watch" />}
      {(hasStyles || hasPicture) && (
        <ul aria-label="Thumbnails" className={styles.thumbnails}>
          {pictures.map((picture, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a style is known by its place
            <li key={index}>
              {picture ? (
                <span className={cells.plate}>
                  <MediaPicture address={picture} />
                </span>
              ) : (
                <IconButton
                  label="Add"
                  aria-description={`Style ${index + 1}`}
                  className={styles.add}
                  onClick={() => addThumbnail(index)}
                >
                  <Plus className="icon" />
                </IconButton>
              )}
              {picture && hasStyles && (
                <IconButton
                  label="Delete"
                  aria-description={`Style ${index + 1}`}
                  size="small"
                  className={cells.corner}
                  onClick={() => deleteThumbnail(index)}
                >
                  <Trash2 className="icon s14" />
                </IconButton>
              )}
            </li>
          ))}
        </ul>
      )}
    </div>
  )
}

/** The thumbnail at 0 is that of the element itself. */
function useThumbnailEdits() {
  const dispatch = useAppDispatch()
  // The change is made when the dialog closes with a confirmation, so a cancelled dialog adds no
  // undo step.
  const change = useUndoable()
  return {
    addThumbnail: (index: number) => dispatch(setImportMultimediaThumbnailDialogWrapperState({ state: 'open', index })),
    deleteThumbnail: (index: number) => {
      const handleClose = (isConfirmed: boolean) => isConfirmed && change(() => [removeTriggerThumbnailInfo({ index })])
      const content = { text: 'Delete thumbnail?' }
      dispatch(openDialog('CustomDialog', { title: 'Delete', content, cancelable: true, handleClose }))
    },
  }
}
