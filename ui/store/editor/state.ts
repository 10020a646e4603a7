import type { ConditionIndex } from '../../../share/types/conditionalLine'
import type { ProjectDocument, ProjectSettings } from '../../../share/types/projectDocument'
import { INITIAL_LANGUAGE_LOCALE_STATE, type LanguageSelectionState } from '../../../share/util/languages'
import type { DialogInfo, DialogName } from '../dialogs'

export type Shape = ProjectSettings['shape']

/** The subject of a capture: the project's preview, the options of all style sets, or an animation's first frame. */
export type CaptureKind = 'StartCapture' | 'StartCaptureStyle' | 'StartCaptureMultimedia'
export type CaptureOption = {
  multimediaData?: { path: string; width: number; height: number }
  /** Whether the always-on view is captured in place of the normal one. */
  isAODMode?: boolean
  /** What the preview shows, unless that is the document as it is by then. */
  document?: ProjectDocument
}
export type CaptureInfo = {
  captureRequest?: CaptureKind
  captureRequestOption?: CaptureOption
  captureResult?: { type?: 'onProgress' | 'onSuccess' | 'onError'; value?: string }
}

/** The lit share of the always-on screen at the darkest and the brightest checked moment. */
export type MaxOPRInfo = { minValue: number; maxValue: number; secondAtMax: number }
export type OPRAnalysisInfo = {
  oprAnalysisRequest?: {
    type?: 'StartAnalysis' | 'CancelAnalysis'
    /** Simulated seconds between two checks. */
    interval?: number
    shape?: Shape
  }
  oprAnalysisResult?: {
    type?: 'onProgress' | 'onSuccess' | 'onError'
    /** The progress in per cent, then the lit share or the text of an error. */
    value?: number | string
    maxOPRInfo?: MaxOPRInfo
    checkCount?: number
  }
  /** The finished analysis keeps its burn-in map under this name. */
  oprAnalysisFrameName?: string
}

type MigrationOptions = {
  font: boolean
  component: boolean
  lottie: boolean
  removeHR: boolean
  complicationToSlot: boolean
}
export type MigrationInformation = { visibility: boolean; options: MigrationOptions; fonts: string[] }

export type PlayState = 'pause' | 'play' | 'playOnAOD'
/** The unit of the timeline's cells: seconds, minutes or hours. */
export type TimeScale = 0 | 1 | 2

/** The editor's view of the open document, and the requests of the moment. Nothing of it is stored. */
export type EditorState = {
  conditionalLineIndex: ConditionIndex
  conditionalLinePanelWidth: number
  layerViewWidth: number
  propertyViewWidth: number
  runViewWidth: number
  multimediaPanelWidth: number
  /** The scale of the canvas. At 1, a pixel of the face is one of the screen. */
  zoomLevel: number
  isHandToolEnabled: boolean
  previewScrollLeft: number
  previewScrollTop: number
  /** A request to the canvas to fit the face into the window. */
  fitInWindow: boolean
  /** A request to the canvas to centre the face. */
  alignInWindow: boolean
  /** The open context menu, "" for none, and its place on the page. */
  contextualMenuState: { id: string; x: number; y: number }
  featureFlagsDrawerVisibility: boolean
  layerSearchText: string
  currentTimeScale: TimeScale
  conditionalLineScrollTop: number
  conditionalLineScrollLeft: number
  layerViewScrollTop: number
  CheckOffScreenAODInfo: { open: boolean }
  connectedDeviceDialogCommand: string
  runOnDeviceProcessing: boolean
  runOnDeviceResult: string
  memoryFootPrintProcessing: boolean
  /** The protected project whose password is asked for. */
  decryptedDialogInfo: { open: boolean; projectName: string; projectDir: string }
  /** The editor's warning or question. A text that has come during a question is `next`. */
  errDialogInfo: { open: boolean; content: string; cancelable: boolean; next?: string }
  /** The state of the preview's window. "close" asks it to close, and its end makes that "closed". */
  runPreviewWindowVisibility: 'closed' | 'open' | 'close'
  ImportMultimediaThumbnailDialogWrapperState: { state: 'open' | 'inProgress' | 'close'; index: number }
  playState: PlayState
  /** The layer whose name is being edited. */
  renamingElement: string
  styleGroupRenamingElement: string
  captureInfo: CaptureInfo
  /** Whether the last written face has no styles to choose from, because their pictures could not be taken. */
  areStylesLeftOut: boolean
  selectedLanguages: LanguageSelectionState
  oprAnalysisInfo: OPRAnalysisInfo
  migrationInformation?: MigrationInformation
  performMigration: boolean
  isMaximizedWindow: boolean
  /** The footer's text about the last event, "" for none. */
  notice: string
  dialogInfos: { [Name in DialogName]?: DialogInfo<Name> }
  runPreviewDeviceShapeType: Shape
  runPreviewOPRValue: number
  runPreviewActionEventMessage?: string
  showGradientColorController: boolean
  showReleaseNote: boolean
  isVersionCheckRequired: boolean
  /** The place at which the colour dialog opens. */
  dialogPositionState: { x: number; y: number }
}

export const editorInitialState: EditorState = {
  conditionalLineIndex: 'Time',
  conditionalLinePanelWidth: 415,
  layerViewWidth: 280,
  propertyViewWidth: 250,
  runViewWidth: 250,
  multimediaPanelWidth: 264,
  zoomLevel: 1,
  isHandToolEnabled: false,
  previewScrollLeft: 0,
  previewScrollTop: 0,
  fitInWindow: false,
  alignInWindow: true,
  contextualMenuState: { id: '', x: 0, y: 0 },
  featureFlagsDrawerVisibility: false,
  layerSearchText: '',
  currentTimeScale: 2,
  conditionalLineScrollTop: 0,
  conditionalLineScrollLeft: 0,
  layerViewScrollTop: 0,
  CheckOffScreenAODInfo: { open: false },
  connectedDeviceDialogCommand: 'runOnDevice',
  runOnDeviceProcessing: false,
  runOnDeviceResult: '',
  memoryFootPrintProcessing: false,
  decryptedDialogInfo: { open: false, projectName: '', projectDir: '' },
  errDialogInfo: { open: false, content: '', cancelable: false },
  runPreviewWindowVisibility: 'closed',
  ImportMultimediaThumbnailDialogWrapperState: { state: 'close', index: 0 },
  playState: 'pause',
  renamingElement: '',
  styleGroupRenamingElement: '',
  areStylesLeftOut: false,
  captureInfo: {},
  selectedLanguages: INITIAL_LANGUAGE_LOCALE_STATE,
  oprAnalysisInfo: {},
  performMigration: false,
  isMaximizedWindow: false,
  notice: '',
  dialogInfos: {},
  runPreviewDeviceShapeType: 'circle',
  runPreviewOPRValue: 0,
  showGradientColorController: false,
  showReleaseNote: false,
  isVersionCheckRequired: false,
  dialogPositionState: { x: 0, y: 0 },
}
