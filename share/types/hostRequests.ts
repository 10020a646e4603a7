import type { BuildRequests } from './requests/build'
import type { CaptureRequests } from './requests/capture'
import type { DesktopRequests } from './requests/desktop'
import type { AdbRequests, RodRequests } from './requests/device'
import type { DialogRequests } from './requests/dialog'
import type { PluginRequests } from './requests/plugin'
import type { ProjectRequests } from './requests/project'
import type { ResourceRequests } from './requests/resource'
import type { TestModeRequests, TestRunRequests } from './requests/testMode'
import type { UtilRequests } from './requests/util'
import type {
  ClipboardRequests,
  CloseRequests,
  CommandRequests,
  ThemeRequests,
  WindowRequests,
} from './requests/window'

/** All messages between page and host, by the module of the host that answers them. */
export type HostRequests = {
  capture: CaptureRequests
  project: ProjectRequests
  rod: RodRequests
  build: BuildRequests
  util: UtilRequests
  dialog: DialogRequests
  resource: ResourceRequests
  theme: ThemeRequests
  close: CloseRequests
  adb: AdbRequests
  command: CommandRequests
  clipboard: ClipboardRequests
  window: WindowRequests
  plugin: PluginRequests
  testMode: TestModeRequests
  testRun: TestRunRequests
  desktop: DesktopRequests
}

/**
 * The way in which a message travels. `sync` blocks the page until the host has answered at once, `waits` until the
 * host's work is done; `async` gives a pending answer; `push` goes from the host to the page.
 */
type MessageKind = 'sync' | 'waits' | 'async' | 'push'

type Areas = HostRequests[keyof HostRequests]
type OfKind<Kind extends MessageKind> = Areas extends infer Area
  ? Area extends Record<Kind, infer Messages>
    ? Messages
    : never
  : never
type Merge<Union> = (Union extends unknown ? (part: Union) => void : never) extends (all: infer All) => void
  ? { [Channel in keyof All]: All[Channel] }
  : never

// biome-ignore lint/suspicious/noExplicitAny: any function fits here, whatever it takes
export type Message = (...args: any[]) => unknown

/** Requests whose answers may take their time. */
export type Eventually<Requests> = {
  [Channel in keyof Requests]: Requests[Channel] extends Message
    ? (...args: Parameters<Requests[Channel]>) => ReturnType<Requests[Channel]> | Promise<ReturnType<Requests[Channel]>>
    : never
}

/** The requests that block the page. */
export type SyncRequests = Merge<OfKind<'sync'> | OfKind<'waits'>>
export type AsyncRequests = Merge<OfKind<'async'>>
export type HostPushes = Merge<OfKind<'push'>>
