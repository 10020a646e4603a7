import { Warning } from '../../controls/dialog/Warning'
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

/** The questions and warnings of the launcher before it changes a file. */
export function Warnings() {
  const dispatch = useAppDispatch()
  const refusal = useAppSelector(getWarningMsgDialogVisibility)
  const overwrite = useAppSelector(getDuplicateMsgDialogVisibility)
  const removal = useAppSelector(getDeleteMsgDialogVisibility)
  return (
    <>
      {refusal.open && (
        <Warning
          size="medium"
          message={refusal.content}
          onClose={() => dispatch(setWarningMsgDialogVisibility(CLOSED))}
        />
      )}
      {overwrite.open && (
        <Warning
          size="medium"
          message={overwrite.content}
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
          size="medium"
          message={removal.content}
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
