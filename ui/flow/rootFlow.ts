import type { Task } from 'redux-saga'
import { cancel, spawn, take } from 'redux-saga/effects'
import { hasHost } from '../desktop/hostMessages'
import { watchClipboard } from './editing/watchClipboard'
import { watchConditionalLine } from './editing/watchConditionalLine'
import { watchDeletedResources } from './editing/watchDeletedResources'
import { watchElement } from './editing/watchElement'
import { watchNotice } from './editing/watchNotice'
import { watchResource } from './editing/watchResource'
import { watchStyleGroup } from './editing/watchStyleGroup'
import type { Flow } from './effects'
import { watchAll } from './project/autosave'
import { watchProject } from './project/watchProject'
import { watchSetting } from './project/watchSetting'
import { watchPublish } from './publish/publishProject'
import { watchTestRun } from './publish/testRun'
import { watchBuild } from './publish/watchBuild'
import { watchDevice } from './publish/watchDevice'
import { watchDFXValidator } from './publish/watchDFXValidator'

/** A watcher answers the actions of its subject for as long as the page lives. An action reaches them in this order. */
const watchers: (() => Flow)[] = [
  watchProject,
  watchSetting,
  watchDevice,
  watchResource,
  watchAll,
  watchPublish,
  watchBuild,
  watchClipboard,
  watchDeletedResources,
  watchElement,
  watchNotice,
  watchConditionalLine,
  watchStyleGroup,
  watchDFXValidator,
  watchTestRun,
]

/** Watchers whose requests would all fail on a page without the application. */
const needHost = new Map([
  [watchDevice, 'build and device'],
  [watchResource, 'resource'],
  [watchBuild, 'build and device'],
  [watchDFXValidator, 'build and device'],
])

/** A watcher that fails takes no other along, but all end with this flow. */
export function* rootFlow(): Flow {
  const running: Task[] = []
  for (const watch of watchers) {
    const features = hasHost() ? undefined : needHost.get(watch)
    if (features) {
      console.log(`${features} features need the desktop host`)
    } else {
      running.push(yield spawn(watch))
    }
  }
  try {
    yield take(() => false)
  } finally {
    yield cancel(running)
  }
}
