/*
 * Lists the dropped pictures, each with a check box and a menu for the kind of layer it is to
 * become. The list lives in local state and is changed by the functions of importedPictures, which
 * keep the hands of a clock in front. On confirmation the wanted pictures become requests, and one
 * dispatch imports them together. Small copies of the pictures come from the host, one for each
 * row that is drawn.
 */
import { ChevronDown, Clock10 } from 'lucide-react'
import { useEffect, useRef, useState } from 'react'
import { getErrorMessage } from '../../../share/util/errors'
import { CheckBox } from '../../controls/CheckBox'
import { classes } from '../../controls/classes'
import { DrawnRows } from '../../controls/DrawnRows'
import { Popup } from '../../controls/dialog/Popup'
import { MenuField } from '../../controls/menu/MenuField'
import type { MenuEntry } from '../../controls/menu/menuLine'
import { Tooltip } from '../../controls/Tooltip'
import { loadable } from '../../desktop/files'
import { ipcInvoke } from '../../desktop/hostMessages'
import { showOpaquePart } from '../../face/showOpaquePart'
import { splitExtension } from '../../model/identifiers'
import type { DialogProps } from '../../store/dialogs'
import { useAppDispatch } from '../../store/hooks'
import { importMultipleImage } from '../../store/watchface/imageImports'
import styles from './FileRows.module.css'
import {
  changeKind,
  handsInMenu,
  type ImportedPicture,
  isHand,
  type Kind,
  listPictures,
  otherKinds,
  toRequests,
} from './importedPictures'

/** The pixels of a line. */
const ROW_HEIGHT = 41

/** Has the designer tell what each picture from elsewhere is to become. */
export function ImportFileDialog({ options, onClose }: DialogProps<'ImportFileDialog'>) {
  const dispatch = useAppDispatch()
  const [pictures, setPictures] = useState(() => listPictures(options.files))
  const [files, setFiles] = useState(options.files)
  // Setting state while drawing makes React draw again at once with the new values. The comparison
  // ends this after one more round, since files then equals options.files.
  if (files !== options.files) {
    // More files were dropped before the dialog had opened for the first ones.
    setFiles(options.files)
    // Passing the present list along keeps the kinds and ticks that were already set.
    setPictures(listPictures(options.files, pictures))
  }
  const scrollArea = useRef<HTMLElement>(null)
  // Unwanted hands count here as well, so their kinds stay taken and the group's check box can
  // turn them on again.
  const hands = pictures.filter(({ kind }) => isHand(kind))
  // Sets the tick of those pictures that the test picks: one path for a row, all hands for the
  // group.
  const want = (isWanted: boolean, isMeant: (picture: ImportedPicture) => boolean) =>
    setPictures(pictures.map(picture => (isMeant(picture) ? { ...picture, isWanted } : picture)))
  const close = (isConfirmed: boolean) => {
    // Cancelling and confirming without a wanted picture both end in an empty list, and nothing is
    // dispatched.
    const requests = isConfirmed ? toRequests(pictures) : []
    if (requests.length > 0) {
      dispatch(importMultipleImage({ requests }))
    }
    onClose()
  }
  const content = (
    <div
      ref={list => {
        // What scrolls is the element around this one, which the popup owns. It can be reached
        // only once the list is in the page, so DrawnRows gets the ref and not the element.
        scrollArea.current = list?.parentElement ?? null
      }}
    >
      {hands.length > 0 && (
        <div className={styles.group}>
          <CheckBox
            label="Analog Clock"
            values={hands.map(({ isWanted }) => isWanted)}
            onChange={isWanted => want(isWanted, ({ kind }) => isHand(kind))}
          />
          <ChevronDown className="icon s12" />
          <Clock10 className="icon s14" />
          Analog Clock
        </div>
      )}
      <DrawnRows
        rows={pictures.map(picture => ({ id: picture.file.path, picture }))}
        rowHeight={ROW_HEIGHT}
        scrollArea={scrollArea}
        overscan={2}
        drawRow={({ id, picture }) => (
          <FileRow
            picture={picture}
            taken={hands.map(({ kind }) => kind)}
            onWant={isWanted => want(isWanted, ({ file }) => file.path === id)}
            onChoose={kind => setPictures(changeKind(pictures, id, kind))}
          />
        )}
      />
    </div>
  )
  // OK stays disabled until at least one picture is ticked.
  return (
    <Popup
      title="Add Components"
      size="medium"
      cancelable
      okDisabled={!pictures.some(({ isWanted }) => isWanted)}
      content={content}
      onClose={close}
    />
  )
}

type FileRowProps = {
  picture: ImportedPicture
  /** The hands that some picture is already. */
  taken: readonly Kind[]
  /**
   * Both callbacks leave the path out, as the dialog has already bound them to the picture of this
   * row.
   */
  onWant: (isWanted: boolean) => void
  onChoose: (kind: Kind) => void
}

function FileRow({ picture, taken, onWant, onChoose }: FileRowProps) {
  const { file, kind, isWanted } = picture
  const name = splitExtension(file.name).base
  // A hand can belong to one picture only. If one row is Minute, taken holds Minute, and that line
  // is disabled in the menu of each row, its own included, where it is also checked. Kinds such as
  // Image are never in taken, so many pictures can share them.
  const toLine = (option: Kind): MenuEntry => ({
    name: option,
    isChecked: () => option === kind,
    isEnabled: () => !taken.includes(option),
    run: () => onChoose(option),
  })
  // The hands stand in a submenu, in the order of handsInMenu, which differs from the order in
  // which the rows are sorted.
  const menu = [
    ...otherKinds.map(toLine),
    { name: 'Analog clock', isIndented: true, subMenuInfos: handsInMenu.map(toLine) },
  ]
  return (
    <div className={classes(styles.row, isHand(kind) && styles.nested)}>
      <CheckBox label={name} values={[isWanted]} onChange={onWant} />
      <SmallPicture file={file.path} />
      <Tooltip title={name}>
        <span className={classes(styles.name, !isWanted && styles.off)}>{name}</span>
      </Tooltip>
      <MenuField text={kind} label="Kind" menuInfos={menu} style={{ width: 124 }} />
    </div>
  )
}

/** A small copy of a photo from a camera, which the page would take long to draw so small. */
function SmallPicture({ file }: { file: string }) {
  const [address, setAddress] = useState<string>()
  // If the host fails, the error is only logged and the box stays empty; the picture can still be
  // imported.
  useEffect(() => {
    ipcInvoke('resource:small-picture', file).then(setAddress, error => console.error(getErrorMessage(error)))
  }, [file])
  return (
    <span className={styles.thumb}>{address && <img alt="" src={loadable(address)} onLoad={showOpaquePart} />}</span>
  )
}
