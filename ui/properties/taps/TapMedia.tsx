/*
 * Edits the list of files that a tap steps through on one element. TapMedia reads the selection
 * and shows a hint, nothing, or Pictures. There, Clear and Delete write a shorter list as an
 * undoable change, while Add, Replace and dropped files go through tapFiles, which requests an
 * import for the element's id, so the list grows later through the store.
 */
import { Plus, X } from 'lucide-react'
import type { ElementAction, MediaOption } from '../../../share/types/propertyValues'
import { ButtonTextSmall, IconButton } from '../../controls/Button'
import { useFileDrop } from '../../controls/useDropPlace'
import { MediaPicture } from '../../face/MediaPicture'
import { useAppStore, useStateValue } from '../../store/hooks'
import { getResourceValues } from '../../store/select/behaviorValues'
import { getSelectedIds } from '../../store/select/selection'
import { getActionValues } from '../../store/select/tapActions'
import { setAction } from '../edits/taps'
import { useUndoable } from '../rows/useEdit'
import { chooseTapFile, dropTapFiles, getRoom } from './tapFiles'
import styles from './taps.module.css'
import { useActionThumbnails } from './useActionThumbnails'

/**
 * Keeps only the actions whose value is a list of files, so Pictures can use the value as an array
 * without checking.
 */
type MediaAction = Extract<ElementAction, { value: MediaOption[] }>

/** The pictures that a tap goes through, the element's own first. */
export function TapMedia() {
  // The action and the picture of the first element are enough, since a selection of several ends
  // at the hint below.
  const { id, isOnly, action, own } = useStateValue(state => {
    const [first, ...others] = getSelectedIds(state)
    return {
      id: first,
      isOnly: others.length === 0,
      action: getActionValues(state)[0],
      own: getResourceValues(state)[0],
    }
  })
  if (!isOnly) {
    return <p className={styles.hint}>You can not edit images while selecting multiple elements</p>
  }
  const isMedia = action?.type === 'changeImage' || action?.type === 'changeMultimedia'
  // With nothing selected isOnly is still true, so the missing id has to be caught here.
  return id && isMedia ? <Pictures id={id} own={own} action={action} /> : null
}

function Pictures({ id, own, action }: { id: string; own: string | undefined; action: MediaAction }) {
  const store = useAppStore()
  const change = useUndoable()
  // The descriptions below count from index + 2, because the own picture is the first one:
  // files[0] is read out as Picture 2.
  const { value: files, type } = action
  const kind = type === 'changeImage' ? 'image' : 'multimedia'
  // The own picture takes a place as well: with a limit of 10, seven files leave room for 2. At 0
  // the Add button disappears.
  const room = getRoom(files.length)
  const fileDrop = useFileDrop(dropped => {
    // Asked here too, so that files arriving at a full list start no import and raise no warning.
    if (room > 0) {
      void dropTapFiles(store, id, kind, room, dropped)
    }
  }, room > 0)
  // A hook may not be called conditionally, so for images it is called with undefined and finds
  // nothing to draw.
  useActionThumbnails(kind === 'multimedia' ? files : undefined)
  // Spreading the action keeps its type and other fields, and only the list is replaced. Delete
  // filters by path, so on either a of the list a, b, a it keeps just b.
  const keep = (kept: MediaOption[]) => change(() => [setAction({ ...action, value: kept })])
  return (
    <div>
      <div className={styles.detail}>
        Action Detail
        <ButtonTextSmall disabled={files.length === 0} onClick={() => keep([])}>
          Clear
        </ButtonTextSmall>
      </div>
      <ul aria-label="Action Detail" className={styles.pictures} {...fileDrop}>
        <li>
          <span className={styles.picture}>{own && <MediaPicture address={own} isCropped />}</span>
        </li>
        {files.map(({ path }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a file can be there twice
          <li key={index}>
            <IconButton
              label="Replace"
              aria-description={`Picture ${index + 2}`}
              className={styles.picture}
              onClick={() => chooseTapFile(store, id, kind, index)}
            >
              {path && <MediaPicture address={path} isCropped />}
            </IconButton>
            <IconButton
              label="Delete"
              data-once
              aria-description={`Picture ${index + 2}`}
              size="mini"
              className={styles.delete}
              // The file goes wherever it is in the list.
              onClick={() => keep(files.filter(file => file.path !== path))}
            >
              <X className="icon s12" />
            </IconButton>
          </li>
        ))}
        {room > 0 && (
          <li>
            <IconButton label="Add" className={styles.add} onClick={() => chooseTapFile(store, id, kind, -1)}>
              <Plus className="icon" />
            </IconButton>
          </li>
        )}
      </ul>
    </div>
  )
}
