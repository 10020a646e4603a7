import type { UnknownAction } from '@reduxjs/toolkit'
import { IPC_MESSAGE_GET_SAMPLE_RESOURCE_PATH } from '../../share/constant/ipcMessages'
import type { Message } from '../../share/types/hostRequests'
import { type HostAnswers, provideHost } from '../desktop/hostMessages'
import { setCaptureResult, setEditorWarningDialogInfo, setOverwriteDialogResult } from '../store/editor/editor'
import { newProject, saveProject } from '../store/projects'
import type { NewProjectRequest } from '../store/projectsState'
import type { AppStore, RootState } from '../store/rootReducer'
import { getCaptureState } from '../store/select/editor'
import { createAppStore } from './appStore'

export type TestApp = {
  store: AppStore
  /** Waits until the state is as it should be. */
  until(isReached: (state: RootState) => boolean): Promise<void>
  /** Presses a button of the editor's warning. */
  answer(isConfirmed: boolean): void
  /** Opens a new project. */
  create(project: NewProjectRequest): Promise<void>
  /** Saves the project, also by another action than the usual one, until that is done or has failed. */
  save(action?: UnknownAction): Promise<void>
  stop(): void
}

/** The state with its flows, and a host that answers. For tests: `connectPage().answers` is the real host. */
export function startTestApp(answers: HostAnswers): TestApp {
  const stop = provideHost(inTurn(answers))
  const store = createAppStore()
  store.subscribe(() => {
    // There is no view that could take a picture, so none is new.
    if (getCaptureState(store.getState())) {
      store.dispatch(setCaptureResult({ type: 'onSuccess', value: '' }))
    }
  })
  const until: TestApp['until'] = isReached =>
    new Promise(resolve => {
      const check = () => {
        if (isReached(store.getState())) {
          end()
          resolve()
        }
      }
      const end = store.subscribe(check)
      check()
    })
  return {
    store,
    until,
    answer(isConfirmed) {
      store.dispatch(setOverwriteDialogResult(isConfirmed))
      store.dispatch(setEditorWarningDialogInfo({ open: false, content: '', cancelable: false }))
    },
    create(project) {
      store.dispatch(newProject(project))
      return until(({ projects }) => projects.projectName === project.projectName && projects.presentState !== 0)
    },
    save(action = saveProject()) {
      store.dispatch(action)
      return until(({ projects }) => !projects.isSaving)
    },
    stop() {
      // The next autosave would go into the project that another application has opened by then.
      store.endFlows()
      stop()
    },
  }
}

/** In the page a request can block until it is answered, so that no other overtakes it. */
function inTurn(answers: HostAnswers): HostAnswers {
  let last: Promise<unknown> | undefined
  const answer =
    (reply: Message): Message =>
    (...args) => {
      const next = last ? last.then(() => reply(...args)) : reply(...args)
      if (!(next instanceof Promise)) {
        return next
      }
      const settled: Promise<unknown> = next
        .catch(() => {})
        .then(() => {
          last = last === settled ? undefined : last
        })
      last = settled
      return next
    }
  const inOrder = Object.entries(answers).map(([channel, reply]) => [channel, answer(reply as Message)])
  // This path is always the same, and views ask for it while the host is at work.
  const { [IPC_MESSAGE_GET_SAMPLE_RESOURCE_PATH]: getSamplePath } = answers
  return { ...Object.fromEntries(inOrder), [IPC_MESSAGE_GET_SAMPLE_RESOURCE_PATH]: getSamplePath }
}
