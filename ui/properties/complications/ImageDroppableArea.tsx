/*
 * Takes one image file, by a drop or through the file dialog, and hands it to the caller. Both
 * ways end in the same function, which either warns or calls onChoose, so the file gets the same
 * treatment however it came. Nothing is kept here: the name on show comes from the caller, and
 * decides between the empty area and the line with a delete button.
 */
import { Image, Trash2 } from 'lucide-react'
import type { NamedPath } from '../../../share/types/propertyValues'
import type { DialogFolderKey } from '../../../share/types/requests/dialog'
import { IconButton, LinkButton } from '../../controls/Button'
import { Titled } from '../../controls/fields/Titled'
import { useFileDrop } from '../../controls/useDropPlace'
import { checkFiles, openFileSelector } from '../../desktop/fileSelector'
import { getPaths } from '../../desktop/files'
import { openDialog } from '../../store/dialogs'
import { useAppDispatch } from '../../store/hooks'
import styles from './ImageDroppableArea.module.css'

type ImageDroppableAreaProps = {
  title: string
  /** The file that is chosen; empty for none. */
  displayName: string
  /** The folder in which the file dialog begins. */
  folder: DialogFolderKey
  onChoose: (file: NamedPath) => void
  onDelete: () => void
}

/** One still image, which is dropped or chosen. */
export function ImageDroppableArea({ title, displayName, folder, onChoose, onDelete }: ImageDroppableAreaProps) {
  const dispatch = useAppDispatch()
  const warn = (msg: string) => dispatch(openDialog('WarningDialog', { msg }))
  // Only the first file counts. With no file and no invalid type nothing happens, so the image
  // that was there stays.
  const take = ({ files: [file], state }: ReturnType<typeof checkFiles>) => {
    if (state === 'invalidType') {
      warn('Invalid file type')
    } else if (file) {
      onChoose(file)
    }
  }
  const drop = async (files: readonly File[]) => {
    // This comes before the paths are asked for, so a drop of two files is refused as a whole and
    // neither is taken.
    if (files.length > 1) {
      warn("You can't import multiple files.")
    } else {
      // Fewer paths than files means that a file has none. For one such file 0 < 1 holds, and it
      // is reported as an invalid type without a call of checkFiles.
      const paths = await getPaths(files)
      take(paths.length < files.length ? { files: [], state: 'invalidType' } : checkFiles('image', paths))
    }
  }
  const choose = () => take(openFileSelector('image', false, folder))
  // Both forms below spread these handlers, so a new file can be dropped on an image that is
  // already there.
  const fileDrop = useFileDrop(drop)
  return (
    <Titled title={title}>
      {displayName ? (
        <div className={styles.line}>
          <LinkButton {...fileDrop} className={styles.file} onClick={choose}>
            <Image className="icon s14" />
            <span>{displayName}</span>
          </LinkButton>
          <IconButton label="Delete" onClick={onDelete}>
            <Trash2 className="icon s14" />
          </IconButton>
        </div>
      ) : (
        <div {...fileDrop} className={styles.area}>
          Drop file here or <LinkButton onClick={choose}>choose image</LinkButton>
        </div>
      )}
    </Titled>
  )
}
