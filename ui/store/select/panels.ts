import type { RootState } from '../rootReducer'
import { makeReader } from './makeReader'

const read = makeReader(({ persistence }) => persistence)

export const getLayerViewVisibility = read('layerViewVisibility')
export const getPropertyViewVisibility = read('propertyViewVisibility')
export const getRunViewVisibility = read('runViewVisibility')
export const getConditionalLineViewVisibility = read('conditionalLineViewVisibility')
export const getMultimediaPanelVisibility = read('multimediaViewVisibility')
export const getHorizontalGuidelines = read('horizontalGuidelines')
export const getVerticalGuidelines = read('verticalGuidelines')
export const getRecentProjectList = read('recentProjectList')
export const getDefaultKeyStoreInfo = read('keyStoreInfo')
export const getSavedIPInfo = read('ipAdressInfo')
export const getSoftwareVersionUpdateVisibility = read('softwareVersionUpdateVisibility')
export const getSoftwareVersionAccessTime = read('softwareVersionAccessTime')
export const getRecentColorList = read('recentColorList')
export const getToolVersion = read('toolVersion')

/** Whether the timeline is shown. It lies beside the layers, and so never without them. */
export const isTimelineShown = (state: RootState): boolean =>
  getLayerViewVisibility(state) && getConditionalLineViewVisibility(state)
