import * as effects from 'redux-saga/effects'
import formatXml from 'xml-formatter'
import {
  IPC_MESSAGE_RESIZE_STYLE_ICONS,
  IPC_MESSAGE_UPDATE_REFERENCE_RESOURCES,
} from '../../../share/constant/ipcMessages'
import type { ConvertedDocument } from '../../../share/types/build'
import type { XmlConversionResult } from '../../../share/types/xmlConversion'
import { setStylesLeftOut } from '../../store/editor/editor'
import type { RootState } from '../../store/rootReducer'
import { getPackageTexts } from '../../store/select/build'
import { areStylesLeftOut } from '../../store/select/editor'
import { getCurrentScene, getSceneBackground, getScenes } from '../../store/select/face'
import { getShapeCornerRadius } from '../../store/select/plugins'
import { getSetting } from '../../store/select/settings'
import { getWrittenStyleGroups, hasStyles } from '../../store/select/styles'
import { getConvertedThemeColorList } from '../../store/select/themeColors'
import { convertXml, type Face } from '../../wff/convertXml'
import { createPageServices } from '../../wff/pageServices'
import { getSystemFont } from '../../wff/writerState'
import { takePicture, untilNoPictureIsTaken } from '../capture'
import { askHost, type Flow, select } from '../effects'
import { checkValidResourceExist, copySystemFontsSaga, saveProjectJSON } from '../project/writeDocument'

/** Always the same record, because whoever follows the face compares its parts. */
const NO_COLORS: Face['themeColors'] = []

/** The open face as the writer takes it. Without pictures of its styles the wearer can choose none. */
export const getFace = (state: RootState, stylePreviews: Face['stylePreviews'] = {}): Face => ({
  scene: getCurrentScene(state),
  settings: getSetting(state),
  themeColors: getConvertedThemeColorList(state) ?? NO_COLORS,
  stylePreviews,
  styleGroups: getWrittenStyleGroups(state),
  backgroundColor: getSceneBackground(state, false),
  aodBackgroundColor: getSceneBackground(state, true),
  cornerRadius: getShapeCornerRadius(state),
})

/** Converts the open face. For a print alone the host is not told what it needs. */
export function* makeXml(printOnly = false): Flow<XmlConversionResult> {
  if ((yield* select(getScenes)).length === 0) {
    throw new Error('the project has no scene')
  }
  // The pictures of styles are placed by their numbers, so they have to be of the very same face.
  yield* untilNoPictureIsTaken()
  const face = yield* select(state => getFace(state))
  const stylePreviews = yield* makeStyleGroupPreviews()
  const result: XmlConversionResult = yield effects.call(() =>
    convertXml(createPageServices(), { ...face, stylePreviews }),
  )
  if (!printOnly) {
    yield* askHost(IPC_MESSAGE_RESIZE_STYLE_ICONS, result.styleIcons)
    yield* askHost(IPC_MESSAGE_UPDATE_REFERENCE_RESOURCES, result.resources)
  }
  return result
}

/** The document as people read it. */
export const formatDocument = (xml: string): string =>
  formatXml(xml, { indentation: '\t', collapseContent: false, lineSeparator: '\n' })

/** Addresses of the pictures of each style set's options, in their order. */
function* makeStyleGroupPreviews(): Flow<Record<string, string[]>> {
  const areWanted = yield* select(hasStyles)
  const text = areWanted && ((yield* takePicture('StartCaptureStyle')) || (yield* takePicture('StartCaptureStyle')))
  yield effects.put(setStylesLeftOut(areWanted && !text))
  return text ? JSON.parse(text) : {}
}

/** Texts that tell what the wearer misses in the face that was converted last. */
export function* describeLeftOut(): Flow<string[]> {
  return (yield* select(areStylesLeftOut))
    ? ['The wearer can not choose among its styles, because their pictures could not be taken.']
    : []
}

/** The open document as every build takes it, with its pictures and fonts in the working copy. */
export function* convertForBuild(): Flow<ConvertedDocument> {
  // The texts, too, have to be those of the very same face.
  yield* untilNoPictureIsTaken()
  const userStringResources = yield* select(getPackageTexts)
  const { xml, editable, metadata, useWebp, xmlVersion } = yield* makeXml()
  // The fonts of this conversion: another one may begin while the host is at work.
  yield* copySystemFontsSaga(getSystemFont())
  return { xml, editable, metadata, useWebp, xmlVersion, userStringResources }
}

/** The same for the document as it is now, whether it was saved or not. */
export function* convertWorkingCopy(): Flow<ConvertedDocument> {
  const written = yield* saveProjectJSON()
  if (!written) {
    throw new Error('The project can not be written.')
  }
  yield* checkValidResourceExist(written)
  const converted = yield* convertForBuild()
  yield* takePicture('StartCapture')
  return converted
}
