import type { BitmapFont, ProjectSettings } from '../../../share/types/projectDocument'
import type { FontInfo } from '../../../share/types/propertyValues'
import { round, toFixedNumber } from '../../../share/util/math'
import { createDocumentSelector } from '../createDocumentSelector'
import type { RootState } from '../rootReducer'
import { makeReader } from './makeReader'

export const getSetting = (state: RootState): ProjectSettings => state.setting
const read = makeReader(getSetting)
export const getProjectWidth = read('width')
export const getProjectHeight = read('height')
export const getProjectShape = read('shape')
export const getCustomFonts = read('customFonts')
export const getBitmapFonts = read('bitmapFonts')
export const getDefaultTrueTypeFont = read('defaultFont')
export const getDefaultBitmapFont = read('defaultBitmapFont')
export const getProfileType = read('profileType')
export const getIsCropped = read('isCropped')
export const getStepGoalSyncToDevice = read('stepGoalSyncToDevice')

export const getDefaultFont = createDocumentSelector(
  [getDefaultTrueTypeFont, getDefaultBitmapFont],
  (ttf, bitmap): { ttf: FontInfo; bitmap: FontInfo } => ({ ttf, bitmap }),
)

/** Hours, minutes and seconds of the moment that pictures of the face show. */
export const getPreviewTimeNumbers = createDocumentSelector([read('previewTime')], time => time.split(':').map(Number))

export const getPreviewZoomProperty =
  (size: number) =>
  (state: RootState): number =>
    toFixedNumber(size / getProjectWidth(state))

/** The height of a picture of the face with the given width, in whole pixels. */
export const getPreviewHeight = (state: RootState, width: number): number =>
  round(getProjectHeight(state) * getPreviewZoomProperty(width)(state))

/** The goal of steps. Where the watch's own counts, previews take the simulated one. */
export const getHealthDataStepGoal =
  (isSimulated: boolean) =>
  ({ setting, datasource }: RootState): number =>
    isSimulated && setting.stepGoalSyncToDevice ? datasource.SC_GOAL : setting.stepGoal

export const getBitmapFontIds = createDocumentSelector([getBitmapFonts], fonts => Object.keys(fonts))
export const getBitmapFont =
  (id: string) =>
  (state: RootState): BitmapFont | undefined =>
    Object.hasOwn(state.setting.bitmapFonts, id) ? state.setting.bitmapFonts[id] : undefined

/** The shape of previews. A round face that is not cut to its circle is shown whole. */
export const getPreviewShape = ({ setting }: RootState): ProjectSettings['shape'] =>
  setting.shape === 'circle' && !setting.isCropped ? 'rectangle' : setting.shape

export const getAODShape = ({ setting }: RootState): ProjectSettings['shape'] =>
  setting.profileType === 'watch' ? 'circle' : setting.shape
