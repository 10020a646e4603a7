import { useEffect } from 'react'
import { useRoute } from 'wouter'
import { IPC_MESSAGE_RUN_PREVIEW_WINDOW_CLOSED_EVENT } from '../../share/constant/ipcMessages'
import { PreviewWindow } from '../panels/run/preview/PreviewWindow'
import { setRunPreviewWindowVisibility } from '../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../store/hooks'
import { getRunPreviewWindowVisibility } from '../store/select/editor'
import { ErrorBoundary } from './ErrorBoundary'
import { useHostPush } from './receivers/useHostPush'

/** The window of the run preview, which goes with the editor. */
export function RunPreview() {
  const dispatch = useAppDispatch()
  const [isEditor] = useRoute('/editor')
  const isOpen = useAppSelector(state => getRunPreviewWindowVisibility(state) === 'open')
  useHostPush(IPC_MESSAGE_RUN_PREVIEW_WINDOW_CLOSED_EVENT, () => dispatch(setRunPreviewWindowVisibility('closed')))
  useEffect(() => {
    if (!isEditor) {
      dispatch(setRunPreviewWindowVisibility('closed'))
    }
  }, [isEditor, dispatch])
  return (
    isOpen && (
      <ErrorBoundary onFailure={() => dispatch(setRunPreviewWindowVisibility('closed'))}>
        <PreviewWindow />
      </ErrorBoundary>
    )
  )
}
