import type { MainWindow } from '../desktop/mainWindow'
import type { AppServer } from '../desktop/server'
import { AdbEventListener } from './adbListener'
import { AppCloseListener } from './appCloseListener'
import { AppCommandListener } from './appCommandListener'
import { BuildEventListener } from './buildListener'
import { CaptureEventListener } from './captureListener'
import { DialogEventListener } from './dialogListener'
import { ExternalClipboardListener } from './externalClipboardListener'
import type { HostListener } from './hostListener'
import { NativeThemeListener } from './nativeThemeListener'
import { ProjectEventListener } from './projectListener'
import { ResourceEventListener } from './resourceListener'
import { RodEventListener } from './rodListener'
import { UtilEventListener } from './utilListener'

/** All listeners, in the order in which they are registered. */
const listeners: readonly HostListener[] = [
  CaptureEventListener,
  ProjectEventListener,
  RodEventListener,
  BuildEventListener,
  UtilEventListener,
  DialogEventListener,
  ResourceEventListener,
  NativeThemeListener,
  AppCloseListener,
  AdbEventListener,
  AppCommandListener,
  ExternalClipboardListener,
]

/** Called before the page loads, so that its first request already finds everybody. */
export function registerListeners(server: AppServer, window: MainWindow): void {
  for (const listener of listeners) {
    console.log(`${listener.name} initialized`)
    listener.addWindowEventListener?.(window)
    listener.addIpcEventListener?.(server)
  }
}
