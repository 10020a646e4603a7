import { invalidCharacterErrMsg, invalidProjectFileMsg } from '../../../share/util/projectNames'
import { Warning } from '../../controls/dialog/Warning'
import { setEditorWarningDialogInfo, setOverwriteDialogResult } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { loadProjectList } from '../../store/projects'
import { getEditorWarningDialogInfo } from '../../store/select/editor'

/** The questions and warnings of the flows that open and save projects. */
export function EditorWarningDialogWrapper() {
  const dispatch = useAppDispatch()
  const { open, content, cancelable } = useAppSelector(getEditorWarningDialogInfo)
  const close = (isConfirmed: boolean) => {
    // A message that is still unread stands above the new one.
    const isInvalidFile = content.includes(invalidProjectFileMsg) || content.includes(invalidCharacterErrMsg)
    if (isInvalidFile) {
      // The launcher may still show the project.
      dispatch(loadProjectList())
    }
    dispatch(setOverwriteDialogResult(isConfirmed && (cancelable || !isInvalidFile)))
    dispatch(setEditorWarningDialogInfo({ open: false, content: '', cancelable: false }))
  }
  // Each message has a view of its own. What comes meanwhile is added below its first text.
  const [first] = content.split('\n\n')
  return open && <Warning key={first} cancelable={cancelable} message={content} onClose={close} />
}
