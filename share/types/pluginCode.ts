import type { AdjustmentColor } from './color'
import type { Point, Size } from './geometry'
import type { ProfileType, ProjectSettings } from './projectDocument'

// The types that the editor shares with the code of its plug-ins. docs/plug-ins.md explains them to their authors.

/** A plug-in's module. The editor calls the functions that the manifest names, "init" and "deinit". */
export type PluginCode = { [activationPoint: string]: (editor: ExtensionInterface) => unknown }

/** The registry of answers. Lower priorities answer first; 0 where none is given. */
type ExtensionInterface = {
  register(point: string, name: string, response: unknown, priority?: number): void
  /** Asks everything that is registered at the point. */
  execute(point: string, input?: unknown): unknown[] | undefined
  /** Hands the input from one registered function to the next. */
  executeSerial(point: string, input?: unknown): Promise<unknown> | undefined
}

export type MemoryFootprintResult = {
  memoryFootprint?: { type: string; currentMemory: string | number; limit: string | number; hasExceeded: boolean }[]
  error?: string
}

/** The objects that every plug-in finds in the page's global scope. */
export type PluginObjects = {
  olzCommon: { apiVersion: number }
  olzUI: {
    createRectangle(): ElementHandle
    createImage(file: string): ImageHandle
    /** Lets the designer choose a plug-in's file. */
    showOpenDialog(): string | undefined
    openCustomDialog(title?: string, text?: string, icon?: 'Complete' | 'Warning' | 'Error'): void
  }
  olzUtil: {
    /** The path of a folder that the system names, such as "documents". */
    getSystemPath(name: string): string | undefined
    getFeatureFlag(name: string): number | boolean
    /** The new value counts from the next start on. */
    setFeatureFlag(name: string, value: number | boolean): void
    setXMLValueCustomString(key: string, text: string): void
    getXMLValueCustomString(key: string): string | undefined
    getConnectedDeviceIds(): string[]
    getSelectedDeviceId(): string | undefined
    sendADBCommand(command: AdbCommand): Promise<unknown>
  }
  olzSetting: {
    setDeviceProfile(profile: ProfileType): void
    getDeviceProfile(): ProfileType
    setDeviceShape(shape: ProjectSettings['shape']): void
    getDeviceShape(): ProjectSettings['shape']
    setDeviceSize(width: number, height: number): void
    getDeviceSize(): { width: number; height: number }
    addSettingBucket(bucket: ProjectSettingBucket): void
    removeSettingBucket(id: string): void
  }
}

/** One element of the current scene. */
export type ElementHandle = {
  id: string
  name: string
  type: string
  setPosition(position: Point): void
  getPosition(): Point
  setDimension(size: Size): void
  getDimension(): Size
  setRotation(degrees: number): void
  getRotation(): number
  /** Per cent of the element's width and height. */
  setPivotPosition(pivot: Point): void
  getPivotPosition(): Point
}
export type ImageHandle = ElementHandle & {
  setImagePath(file: string): void
  getImagePath(): string
  setAdjustmentColor(color: AdjustmentColor): void
  getAdjustmentColor(): AdjustmentColor
}

export type AdbCommand = { deviceId: string } & (
  | { command: 'install'; apkPath: string }
  | { command: 'uninstall'; pkgName: string }
  | { command: 'push'; src: string; dst: string }
  | { command: 'pull'; dst: string }
  | { command: 'sendKeyEvent'; keyCode: number | string }
  | { command: 'sendIntent'; action: string; targetPkg: string; options?: string[] }
  | { command: 'sendShell'; options: string | string[] }
)

/** One size of a kind of project that a plug-in brings. A project finds its kind again by size and shape. */
export type ProjectSettingBucket = {
  id: string
  name: string
  pluginName: string
  profile: ProfileType
  shape: ProjectSettings['shape']
  width: number
  height: number
  cornerRadius?: Point
  /** Notes that the project keeps. `TYPE` names the kind of project, `DISPLAY_TYPE` is its label. */
  hints?: Record<string, unknown> & { TYPE: string }
}
