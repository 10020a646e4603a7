import type { DialogInfo, DialogName } from '../dialogs'
import type { Shape } from '../editor/state'
import type { RootState } from '../rootReducer'
import { makeReader } from './makeReader'

const read = makeReader(({ editor }) => editor)

export const getLayerViewWidth = read('layerViewWidth')
export const getPropertyViewWidth = read('propertyViewWidth')
export const getRunViewWidth = read('runViewWidth')
export const getConditionalLineViewWidth = read('conditionalLinePanelWidth')
export const getMultimediaPanelWidth = read('multimediaPanelWidth')
export const getZoomLevel = read('zoomLevel')
export const getIsHandToolEnabled = read('isHandToolEnabled')
export const getNotice = read('notice')
export const areStylesLeftOut = read('areStylesLeftOut')
export const getFitInWindow = read('fitInWindow')
export const getAlignInWindow = read('alignInWindow')
export const getConditionalLineIndex = read('conditionalLineIndex')
export const getContextualMenuState = read('contextualMenuState')
export const getLayerSearchText = read('layerSearchText')
export const getCurrentTimeScale = read('currentTimeScale')
export const getConditionalLineScrollLeft = read('conditionalLineScrollLeft')
export const getConnectedDeviceDialogCommand = read('connectedDeviceDialogCommand')
export const getRunOnDeviceState = read('runOnDeviceProcessing')
export const getRunOnDeviceResult = read('runOnDeviceResult')
export const getMemoryFootPrintState = read('memoryFootPrintProcessing')
export const getDecryptedDialogInfo = read('decryptedDialogInfo')
export const getEditorWarningDialogInfo = read('errDialogInfo')
export const getRunPreviewWindowVisibility = read('runPreviewWindowVisibility')
export const getImportMultimediaThumbnailDialogWrapperState = read('ImportMultimediaThumbnailDialogWrapperState')
export const getSelectedLanguages = read('selectedLanguages')
export const getMigrationInformation = read('migrationInformation')
export const getPerformMigration = read('performMigration')
export const getIsMaxmizedWindow = read('isMaximizedWindow')
export const getRenamingElement = read('renamingElement')
export const getStyleGroupRenamingElement = read('styleGroupRenamingElement')
export const getDialogPositionState = read('dialogPositionState')
export const getRunPreviewOPRValue = read('runPreviewOPRValue')
export const getRunPreviewActionEventMessage = read('runPreviewActionEventMessage')
export const isShowGradientColorController = read('showGradientColorController')
export const shouldShowReleaseNote = read('showReleaseNote')
export const shouldLatestVersionCheck = read('isVersionCheckRequired')

const readCapture = makeReader(({ editor }) => editor.captureInfo)
export const getCaptureState = readCapture('captureRequest')
export const getCaptureRequestOption = readCapture('captureRequestOption')
export const getCaptureResult = readCapture('captureResult')

const readAnalysis = makeReader(({ editor }) => editor.oprAnalysisInfo)
export const getOPRAnalysisRequest = readAnalysis('oprAnalysisRequest')
export const getOPRAnalysisResult = readAnalysis('oprAnalysisResult')
export const getOPRAnalysisFrameName = readAnalysis('oprAnalysisFrameName')
export const isOPRAnalyzingProcessing = (state: RootState): boolean =>
  getOPRAnalysisRequest(state)?.type === 'StartAnalysis'

export const isTimeLinePlaying = ({ editor }: RootState): boolean => editor.playState !== 'pause'
export const getIsLayerSearching = ({ editor }: RootState): boolean => editor.layerSearchText !== ''

export const getDialogInfo =
  <Name extends DialogName>(name: Name) =>
  (state: RootState): DialogInfo<Name> | undefined =>
    state.editor.dialogInfos[name] as DialogInfo<Name> | undefined
export const getDialogVisibility =
  (name: DialogName) =>
  (state: RootState): boolean =>
    getDialogInfo(name)(state)?.visibility ?? false

/** Whether a run on a device can begin: neither another one nor an analysis is at work. */
export const getReverseRunOnDeviceState = (state: RootState): boolean =>
  !isOPRAnalyzingProcessing(state) && !getRunOnDeviceState(state)

/** The shapes of devices that a profile knows, the usual one first. */
export const SUPPORT_SHAPES_FOR_PROFILES: Record<string, readonly Shape[]> = {
  watch: ['circle', 'rectangle'],
  mobile: ['rectangle'],
}
const SHAPE_OPTIONS: readonly { label: string; value: Shape }[] = [
  { label: 'Circle', value: 'circle' },
  { label: 'Rectangle', value: 'rectangle' },
]
export const getShapeOptions = (profileType: string) =>
  SHAPE_OPTIONS.filter(({ value }) => SUPPORT_SHAPES_FOR_PROFILES[profileType]?.includes(value))

export function getRunPreviewDeviceShapeType({ editor, setting }: RootState): Shape {
  const shapes = SUPPORT_SHAPES_FOR_PROFILES[setting.profileType] ?? []
  const chosen = editor.runPreviewDeviceShapeType
  return shapes.includes(chosen) ? chosen : (shapes[0] ?? 'circle')
}
export const getRunWindowClippedShape =
  (shape: Shape) =>
  ({ setting }: RootState): Shape =>
    shape !== 'circle' && setting.isCropped ? 'circle' : shape
