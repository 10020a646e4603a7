import * as effects from 'redux-saga/effects'
import type { ProjectDocument, ProjectSettings } from '../../../share/types/projectDocument'
import {
  getUnsupportedDataSources,
  getWatchOnlyDataSources,
  isUnsupportedDataSource,
} from '../../data/unsupportedDataSources'
import { loadFont, loadFonts } from '../../desktop/textSurface'
import { getTextFont } from '../../model/elements/elementAccessors'
import { isElementText } from '../../model/elements/elementTypes'
import { updateFontHeight } from '../../model/texts/fontHeight'
import { getFontFamily } from '../../model/texts/textMeasurement'
import { getChildrenElements } from '../../model/tree/sceneLookup'
import { setBuildInfo } from '../../store/build'
import { updateDataSources, updateStepInfo } from '../../store/dataSource'
import { clearHistory } from '../../store/history'
import { getProfileType } from '../../store/select/settings'
import { loadSettings } from '../../store/setting'
import { setUserStringResource } from '../../store/stringResource'
import { loadScene, setBackgrounds, setStyleGroup, setThemeColors } from '../../store/watchface/document'
import { type Flow, select } from '../effects'
import { resetStore } from './newProject'

/** Puts a loaded document in the place of the open one. */
export function* fillStore(document: ProjectDocument): Flow {
  const { settings } = document
  // Until a font is there, its texts would be measured in another one.
  yield effects.all(settings.customFonts.map(font => effects.call(loadFont, getFontFamily(font), font.value)))
  yield* measureFonts(document)
  yield* resetStore(settings)
  // Data that phones lack has the same fixed values in previews as on a phone, and comes back with the next watch.
  const wasPhone = (yield* select(getProfileType)) === 'mobile'
  const fixedValues = getUnsupportedDataSources(settings.profileType) ?? (wasPhone ? getWatchOnlyDataSources() : {})
  yield effects.put(updateDataSources(fixedValues))
  yield effects.put(setUserStringResource(document.stringResource))
  yield effects.put(loadScene(document.scene))
  yield effects.put(setThemeColors(document.themeColors))
  yield effects.put(setBackgrounds(document.background))
  yield effects.put(setStyleGroup(document.styleGroup))
  yield effects.put(loadSettings(settings))
  yield* setStepGoal(settings)
  yield effects.put(setBuildInfo(document.buildData))
  yield effects.put(clearHistory())
}

/**
 * Older texts lack the height of their font. They would get it when they are drawn, and a project that nobody has touched
 * would ask to be saved.
 */
function* measureFonts({ scene }: ProjectDocument): Flow {
  const texts = scene
    .flatMap(getChildrenElements)
    .filter(element => isElementText(element) && getTextFont(element).height === undefined)
  if (texts.length > 0) {
    yield effects.call(loadFonts)
    texts.forEach(updateFontHeight)
  }
}

/** A phone does not count steps. */
function* setStepGoal({ profileType, stepGoal }: ProjectSettings): Flow {
  const SC_GOAL = isUnsupportedDataSource(profileType, 'SC_GOAL') ? 0 : stepGoal
  yield effects.put(updateStepInfo({ SC_GOAL }))
}
