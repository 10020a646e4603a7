/*
 * Puts together the window: title bar and menu, the routed pages, and the dialogs or, in test
 * mode, the module that takes their place. Hooks without a view of their own run from the root,
 * among them the first actions sent to the store and the mark on the body while a project is
 * opened or saved.
 */
import { Tooltip } from '@base-ui/react/tooltip'
import { useEffect } from 'react'
import { Router } from 'wouter'
import { useHashLocation } from 'wouter/use-hash-location'
import { quitCommand } from '../command/projectCommands'
import { runLine } from '../controls/menu/menuLine'
import { TextMenu } from '../controls/menu/TextMenu'
import { Shortcut } from '../controls/Shortcut'
import { isTestModeProcess } from '../desktop/testMode'
import { useAppSelector, useAppStore } from '../store/hooks'
import { setWorkspacePath } from '../store/preferences'
import { loadProjectList, setSaveLocation } from '../store/projects'
import { getIsMaxmizedWindow } from '../store/select/editor'
import { getWorkspacePath } from '../store/select/preferences'
import { getIsChoosingPlace, getIsOpening, getSaving } from '../store/select/projects'
import { QuitShortcut } from '../store/shortcutRecords'
import { DialogWrapperGroup } from './dialogViews'
import { ErrorBoundary } from './ErrorBoundary'
import styles from './ErrorBoundary.module.css'
import { PluggableFacade } from './PluggableFacade'
import { RunPreview } from './RunPreview'
import { RendererIPCReceiver } from './receivers/RendererIPCReceiver'
import { SwitchWrapper } from './SwitchWrapper'
import { TestModeModule } from './TestModeModule'
import { ThemeProviderWrapper } from './ThemeProviderWrapper'
import { TitleBar } from './TitleBar'
import { useCheckForUpdateNotification } from './updateCheck'
import { useFirstLaunchCheck } from './useFirstLaunchCheck'
import { useKeyboardListener } from './useKeyboardListener'
import { WindowEdges } from './WindowEdges'

/** The application's root. */
export function App() {
  // The store itself is taken, without a subscription, because the quit command needs it only at
  // the moment the shortcut is pressed.
  const store = useAppStore()
  const isMaximized = useAppSelector(getIsMaxmizedWindow)
  useFirstLaunchCheck()
  useCheckForUpdateNotification()
  useKeyboardListener()
  useFirstSteps()
  useBusyPointer()
  // The title bar, the menu and the window edges stand outside the Router. Wouter's hooks would
  // there follow the browser's path and not the hash that the pages use.
  return (
    <Tooltip.Provider>
      <TitleBar />
      <TextMenu />
      {/* The edges would cover the corner of a maximised window's close button. */}
      {!isMaximized && <WindowEdges />}
      <ThemeProviderWrapper>
        <Shortcut shortcuts={[QuitShortcut]} callback={() => runLine(quitCommand, store)} />
        <Router hook={useHashLocation}>
          <RendererIPCReceiver />
          <PluggableFacade />
          {isTestModeProcess() ? (
            <TestModeModule />
          ) : (
            <>
              <DialogWrapperGroup />
              <RunPreview />
            </>
          )}
          {/* The title bar stays outside, and with it the way to save and to leave. */}
          <ErrorBoundary className={styles.page}>
            <SwitchWrapper />
          </ErrorBoundary>
        </Router>
      </ThemeProviderWrapper>
    </Tooltip.Provider>
  )
}

/** Runs once, when all views below the root are there. */
function useFirstSteps(): void {
  const { dispatch, getState } = useAppStore()
  // The store's functions keep their identity, so the effect does not run again when the state
  // changes; the workspace path is read just this once.
  useEffect(() => {
    const workspacePath = getWorkspacePath(getState())
    // Without a stored path both settings are left alone, but the project list is still loaded.
    // With one, they are dispatched ahead of the request for the list.
    if (workspacePath) {
      dispatch(setSaveLocation({ workspacePath }))
      dispatch(setWorkspacePath({ workspacePath }))
    }
    dispatch(loadProjectList())
    console.log('APP_COMPLETED')
  }, [dispatch, getState])
}

/** On a slow disk a project takes seconds to open or to save. */
function useBusyPointer(): void {
  // A save does not count while the designer is still choosing a place for it, since the
  // application is then waiting for the designer. Opening counts in either case.
  const isBusy = useAppSelector(state => getIsOpening(state) || (getSaving(state) && !getIsChoosingPlace(state)))
  // toggleAttribute returns a boolean, but React accepts only a cleanup function or undefined from
  // an effect; void discards the value.
  useEffect(() => void document.body.toggleAttribute('data-busy', isBusy), [isBusy])
}
