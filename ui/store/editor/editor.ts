import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { ConditionIndex } from '../../../share/types/conditionalLine'
import { type LanguageSelectionState, updateLanguageLocaleState } from '../../../share/util/languages'
import { clamp, toFixedNumber } from '../../../share/util/math'
import { followDialog, updateDialogInfo } from '../dialogs'
import { makeSetter } from '../makeSetter'
import {
  type CaptureInfo,
  type CaptureKind,
  type CaptureOption,
  type EditorState,
  editorInitialState,
  type MigrationInformation,
  type OPRAnalysisInfo,
  type PlayState,
} from './state'

type Zoom = { level: number; min: number; max: number }
type Size = PayloadAction<{ size: number }>
type AnalysisResult = NonNullable<OPRAnalysisInfo['oprAnalysisResult']> & { frameName?: string }

const set = makeSetter<EditorState>()

export const editorSlice = createSlice({
  name: 'editor',
  initialState: editorInitialState,
  reducers: {
    /** Begins anew with each project. A flow that waits for an answer in this slice has to end then. */
    // The window stays maximised.
    initEditorSlice: ({ isMaximizedWindow }) => ({ ...editorInitialState, isMaximizedWindow }),

    changeLayerViewWidth(state, { payload }: Size) {
      state.layerViewWidth = payload.size
    },
    changeZoomLevel(state, { payload: { level, min, max } }: PayloadAction<Zoom>) {
      state.zoomLevel = clamp(toFixedNumber(level, 100), min, max)
    },
    changeZoomLevelByOffset(state, { payload: { level, min, max } }: PayloadAction<Zoom>) {
      state.zoomLevel = clamp(toFixedNumber(state.zoomLevel + level, 100), min, max)
    },
    toggleIsHandToolEnabled(state) {
      state.isHandToolEnabled = !state.isHandToolEnabled
    },
    changePreviewScrollPosition(state, { payload }: PayloadAction<{ left: number; top: number }>) {
      state.previewScrollLeft = payload.left
      state.previewScrollTop = payload.top
    },
    setFitInWindow: set('fitInWindow'),
    setAlignInWindow: set('alignInWindow'),
    changeContextualMenuState(state, { payload: { id, x, y } }: PayloadAction<EditorState['contextualMenuState']>) {
      state.contextualMenuState = { id, x, y }
    },
    toggleFeatureFlagsDrawer(state) {
      state.featureFlagsDrawerVisibility = !state.featureFlagsDrawerVisibility
    },
    changeConditionalLinePanelWidth(state, { payload }: Size) {
      state.conditionalLinePanelWidth = payload.size
    },
    changeConditionalLineIndex(state, { payload }: PayloadAction<{ index: ConditionIndex }>) {
      state.conditionalLineIndex = payload.index
    },
    setLayerSearchText(state, { payload }: PayloadAction<{ info: string }>) {
      state.layerSearchText = payload.info
    },
    changeTimeScale: set('currentTimeScale'),
    changeConditionalLineScrollTop(state, { payload }: PayloadAction<{ top: number }>) {
      state.conditionalLineScrollTop = payload.top
    },
    changeConditionalLineScrollLeft(state, { payload }: PayloadAction<{ left: number }>) {
      state.conditionalLineScrollLeft = payload.left
    },
    changeLayerViewScrollTop(state, { payload }: PayloadAction<{ top: number }>) {
      state.layerViewScrollTop = payload.top
    },
    changeMultimediaPanelWidth(state, { payload }: Size) {
      state.multimediaPanelWidth = payload.size
    },

    setCheckOffScreenAODDialogInfo: set('CheckOffScreenAODInfo'),
    setConnectedDeviceDialogCommand: set('connectedDeviceDialogCommand'),
    setRunOnDeviceState: set('runOnDeviceProcessing'),
    setRunOnDeviceResultMessage: set('runOnDeviceResult'),
    setMemoryFootPrintState: set('memoryFootPrintProcessing'),
    setDecryptedDialogInfo: set('decryptedDialogInfo'),
    setEditorWarningDialogInfo(state, { payload }: PayloadAction<EditorState['errDialogInfo']>) {
      const { open, content, cancelable, next = '' } = state.errDialogInfo
      if (!open || !payload.open) {
        state.errDialogInfo = next ? { open: true, content: next, cancelable: false } : payload
      } else if (payload.cancelable) {
        Object.assign(state.errDialogInfo, payload)
      } else if (cancelable) {
        state.errDialogInfo.next = addText(next, payload.content)
      } else {
        state.errDialogInfo.content = addText(content, payload.content)
      }
    },
    setImportMultimediaThumbnailDialogWrapperState: set('ImportMultimediaThumbnailDialogWrapperState'),
    setRunPreviewWindowVisibility(state, { payload }: PayloadAction<EditorState['runPreviewWindowVisibility']>) {
      // A window that is still closing can't open.
      if (payload !== 'open' || state.runPreviewWindowVisibility === 'closed') {
        state.runPreviewWindowVisibility = payload
      }
    },
    setRenameElement(state, { payload }: PayloadAction<{ id: string }>) {
      state.renamingElement = payload.id
    },
    setStyleGroupRenameElement(state, { payload }: PayloadAction<{ id: string }>) {
      state.styleGroupRenamingElement = payload.id
    },
    togglePlayState(state, { payload }: PayloadAction<{ mode?: PlayState } | undefined>) {
      state.playState = state.playState === 'pause' ? (payload?.mode ?? 'play') : 'pause'
    },

    /** Asks for a capture, or takes the request back where no kind is given. */
    setCaptureRequest(state, { payload }: PayloadAction<{ type?: CaptureKind; option?: CaptureOption }>) {
      const { type, option } = payload
      state.captureInfo = {
        captureRequest: type,
        captureRequestOption: option,
        captureResult: { type: type && 'onProgress' },
      }
    },
    setCaptureResult(state, { payload }: PayloadAction<NonNullable<CaptureInfo['captureResult']>>) {
      state.captureInfo = { captureResult: { type: payload.type, value: payload.value } }
    },
    updateSelectedLanguages(state, { payload }: PayloadAction<Partial<LanguageSelectionState>>) {
      state.selectedLanguages = updateLanguageLocaleState(state.selectedLanguages, payload)
    },
    setOPRAnalysisRequest(state, { payload }: PayloadAction<NonNullable<OPRAnalysisInfo['oprAnalysisRequest']>>) {
      state.oprAnalysisInfo = { oprAnalysisRequest: payload, oprAnalysisResult: {} }
    },
    setOPRAnalysisResult({ oprAnalysisInfo }, { payload }: PayloadAction<AnalysisResult>) {
      const { frameName, ...result } = payload
      if (payload.type !== 'onProgress') {
        oprAnalysisInfo.oprAnalysisRequest = {}
      }
      if (frameName) {
        oprAnalysisInfo.oprAnalysisFrameName = frameName
      }
      oprAnalysisInfo.oprAnalysisResult = result
    },
    /** The answer to a question of the editor's warning. Flows wait for it. */
    setOverwriteDialogResult(_state, _action: PayloadAction<boolean>) {},
    setMigrationInformation(state, { payload }: PayloadAction<MigrationInformation>) {
      state.migrationInformation = payload
    },
    setPerformMigration: set('performMigration'),
    setIsMaximizedWindow: set('isMaximizedWindow'),
    setNotice: set('notice'),
    /** Leaves a notice that has come since. */
    endNotice(state, { payload: notice }: PayloadAction<string>) {
      state.notice = state.notice === notice ? '' : state.notice
    },
    setStylesLeftOut: set('areStylesLeftOut'),
    changeRunPreviewDeviceShapeType: set('runPreviewDeviceShapeType'),
    setRunPreviewOPRValue: set('runPreviewOPRValue'),
    /** Asks for the state of a run on a device, after the given number of milliseconds. */
    checkRODState(_state, _action: PayloadAction<number>) {},
    setRunPreviewActionEventMessage: set('runPreviewActionEventMessage'),
    setGradientColorController: set('showGradientColorController'),
    setShowReleaseNote: set('showReleaseNote'),
    setVersionCheckRequired: set('isVersionCheckRequired'),
    setDialogPositionInfo(state, { payload: { x, y } }: PayloadAction<EditorState['dialogPositionState']>) {
      state.dialogPositionState = { x, y }
    },
  },
  extraReducers: builder =>
    builder.addCase(updateDialogInfo, (state, { payload }) => {
      const { [payload.dialog]: before, ...others } = state.dialogInfos
      const info = followDialog(before, payload)
      // The dialog opened last stands last, and so on top.
      const isOpening = info.visibility && !(before?.visibility && payload.visibility)
      state.dialogInfos = { ...(isOpening ? others : state.dialogInfos), [payload.dialog]: info }
    }),
})

export const {
  initEditorSlice,
  changeLayerViewWidth,
  changeZoomLevel,
  changeZoomLevelByOffset,
  toggleIsHandToolEnabled,
  changePreviewScrollPosition,
  setFitInWindow,
  setAlignInWindow,
  changeContextualMenuState,
  toggleFeatureFlagsDrawer,
  changeConditionalLinePanelWidth,
  changeConditionalLineIndex,
  setLayerSearchText,
  changeTimeScale,
  changeConditionalLineScrollTop,
  changeConditionalLineScrollLeft,
  changeLayerViewScrollTop,
  changeMultimediaPanelWidth,
  setCheckOffScreenAODDialogInfo,
  setConnectedDeviceDialogCommand,
  setRunOnDeviceState,
  setRunOnDeviceResultMessage,
  setMemoryFootPrintState,
  setDecryptedDialogInfo,
  setEditorWarningDialogInfo,
  setImportMultimediaThumbnailDialogWrapperState,
  setRunPreviewWindowVisibility,
  setRenameElement,
  setStyleGroupRenameElement,
  togglePlayState,
  setCaptureRequest,
  setCaptureResult,
  updateSelectedLanguages,
  setOPRAnalysisRequest,
  setOPRAnalysisResult,
  setOverwriteDialogResult,
  setMigrationInformation,
  setPerformMigration,
  setIsMaximizedWindow,
  setNotice,
  endNotice,
  setStylesLeftOut,
  changeRunPreviewDeviceShapeType,
  setRunPreviewOPRValue,
  checkRODState,
  setRunPreviewActionEventMessage,
  setGradientColorController,
  setShowReleaseNote,
  setVersionCheckRequired,
  setDialogPositionInfo,
} = editorSlice.actions

/** Adds a text below the ones that nobody has read yet. */
const addText = (text: string, added: string): string =>
  text.includes(added) ? text : [text, added].filter(Boolean).join('\n\n')
