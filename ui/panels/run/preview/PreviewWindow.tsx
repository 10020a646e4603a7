import { useEffect, useState } from 'react'
import { createPortal } from 'react-dom'
import { RUN_PREVIEW_WINDOW_NAME } from '../../../../share/constant/windowNames'
import { ButtonMediumSecondary } from '../../../controls/Button'
import { keepSize, openChild, resizeChild } from '../../../desktop/windows'
import { setRunPreviewWindowVisibility } from '../../../store/editor/editor'
import { finishEditing } from '../../../store/finishEditing'
import { useAppDispatch, useAppSelector, useAppStore } from '../../../store/hooks'
import type { RootState } from '../../../store/rootReducer'
import { getDarkMode } from '../../../store/select/preferences'
import { getProjectHeight, getProjectWidth, getSetting } from '../../../store/select/settings'
import { dressDocument } from './dressDocument'
import { PreviewHeader } from './PreviewHeader'
import { PreviewInfo } from './PreviewInfo'
import { PreviewStage } from './PreviewStage'
import styles from './PreviewWindow.module.css'
import { showPreviewWindow } from './showPreviewWindow'
import { usePreview } from './usePreview'
import { getWindowSize } from './windowSize'

/** The face at full size in a window of its own, which is open for as long as this is drawn. */
export function PreviewWindow() {
  const child = useChildWindow()
  return child && createPortal(<PreviewContent />, child.document.body)
}

/** Gives the window once it has its styles and size: the face is never drawn in another one. */
function useChildWindow(): Window | undefined {
  const store = useAppStore()
  const [child, setChild] = useState<Window>()
  const isDark = useAppSelector(getDarkMode)
  const width = useAppSelector(getProjectWidth)
  const height = useAppSelector(getProjectHeight)
  useEffect(() => {
    const opened = openPreviewWindow()
    if (!opened) {
      store.dispatch(setRunPreviewWindowVisibility('closed'))
      return
    }
    let isGone = false
    const prepare = async () => {
      await Promise.all([dressDocument(opened.document), fitWindow(opened, store.getState())])
      if (!isGone) {
        setChild(opened)
      }
    }
    prepare().catch(error => {
      console.error('failed to open the run preview:', error)
      store.dispatch(setRunPreviewWindowVisibility('closed'))
    })
    return () => {
      isGone = true
      // The host only hides the window, and tells when that is done.
      opened.close()
    }
  }, [store])
  useEffect(() => {
    child?.document.body.classList.toggle('dark', isDark)
    child?.document.body.classList.toggle('light', !isDark)
  }, [child, isDark])
  // biome-ignore lint/correctness/useExhaustiveDependencies: another size of the face needs another window
  useEffect(() => {
    if (child) {
      fitWindow(child, store.getState()).catch(() => {}) // closed meanwhile
    }
  }, [child, width, height, store])
  useEffect(() => {
    // A text that was typed in the main window is to be seen here.
    const finish = () => finishEditing('press')
    child?.addEventListener('focus', finish)
    return () => child?.removeEventListener('focus', finish)
  }, [child])
  return child
}

function openPreviewWindow(): Window | null {
  const opened = openChild(RUN_PREVIEW_WINDOW_NAME)
  if (opened) {
    // An open menu would leave room for a scroll bar, and move all that lies behind it.
    opened.document.body.style.overflow = 'hidden'
    keepSize(opened)
  }
  return opened
}

async function fitWindow({ screen }: Window, state: RootState): Promise<void> {
  const available = { width: screen.availWidth, height: screen.availHeight }
  const { width, height } = getWindowSize(getSetting(state), available)
  await resizeChild(RUN_PREVIEW_WINDOW_NAME, width, height)
}

export function PreviewContent() {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const preview = usePreview()
  useEffect(() => showPreviewWindow(store), [store])
  return (
    <div className={styles.window}>
      <PreviewHeader preview={preview} />
      <PreviewStage preview={preview}>
        <PreviewInfo preview={preview} />
      </PreviewStage>
      <footer className={styles.footer}>
        <ButtonMediumSecondary
          className={styles.close}
          onClick={() => dispatch(setRunPreviewWindowVisibility('close'))}
        >
          Close
        </ButtonMediumSecondary>
      </footer>
    </div>
  )
}
