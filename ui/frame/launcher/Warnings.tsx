import { ContentsWithWarningIcon } from '../../controls/dialog/Contents'
import { Popup } from '../../controls/dialog/Popup'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import {
  removeProject,
  renameProject,
  setDeleteMsgDialogVisibility,
  setDuplicateMsgDialogVisibility,
  setWarningMsgDialogVisibility,
} from '../../store/projects'
import {
  getDeleteMsgDialogVisibility,
  getDuplicateMsgDialogVisibility,
  getWarningMsgDialogVisibility,
} from '../../store/select/projects'

const CLOSED = { open: false, content: '', cancelable: false }

/** What the launcher asks and tells before it changes a file. */
export function Warnings() {
  const dispatch = useAppDispatch()
  const refusal = useAppSelector(getWarningMsgDialogVisibility)
  const overwrite = useAppSelector(getDuplicateMsgDialogVisibility)
  const removal = useAppSelector(getDeleteMsgDialogVisibility)
  return (
    <>
      {refusal.open && (
        <Warning content={refusal.content} onClose={() => dispatch(setWarningMsgDialogVisibility(CLOSED))} />
      )}
      {overwrite.open && (
        <Warning
          content={overwrite.content}
          cancelable
          onClose={isConfirmed => {
            dispatch(setDuplicateMsgDialogVisibility(CLOSED))
            if (isConfirmed) {
              dispatch(renameProject())
            }
          }}
        />
      )}
      {removal.open && (
        <Warning
          content={removal.content}
          cancelable
          onClose={isConfirmed => {
            dispatch(setDeleteMsgDialogVisibility(CLOSED))
            if (isConfirmed) {
              dispatch(removeProject())
            }
          }}
        />
      )}
    </>
  )
}

type WarningProps = { content: string; cancelable?: boolean; onClose: (isConfirmed: boolean) => void }

export const Warning = ({ content, ...frame }: WarningProps) => (
  <Popup {...frame} size="medium" title="Warning" content={<ContentsWithWarningIcon message={content} />} />
)
