import { put } from 'redux-saga/effects'
import type { BitmapFonts } from '../../../share/types/projectDocument'
import type { FontInfo } from '../../../share/types/propertyValues'
import type { StringResourceByIdList } from '../../data/texts/stringResources'
import { redo, undo } from '../../store/history'
import type { RootState } from '../../store/rootReducer'
import { retrieveActiveStringResourcesId } from '../../store/select/build'
import { getBitmapFont, getBitmapFontIds, getBitmapFonts, getCustomFonts } from '../../store/select/settings'
import { getUserTextsById, isStringResourceIdIncluded } from '../../store/select/texts'
import { getBitmapFontIdValuesInUse, getTrueTypeFontIdValuesInUse } from '../../store/select/textValues'
import { addBitmapFontSuccess, addBitmapFonts, addFontSuccess, loadSettings } from '../../store/setting'
import { setUserStringResource, updateUserStringResource } from '../../store/stringResource'
import { noteBitmapFonts } from '../../store/watchface/document'
import { pasteElementsOfClipboard, pasteStyleOfClipboard } from '../../store/watchface/newLayers'
import { type Flow, select } from '../effects'
import { takeEvery } from '../takeActions'

/** Fonts and texts that the open project has or had, as they were last. */
type Known = {
  /** By the address of the file. */
  fonts: Readonly<Record<string, FontInfo>>
  bitmapFonts: BitmapFonts
  texts: StringResourceByIdList
}

const ADDING = [addFontSuccess, addBitmapFontSuccess, addBitmapFonts, setUserStringResource, updateUserStringResource]

/**
 * The history holds neither fonts nor texts, so deleted ones stay deleted. But a layer that comes back, by an undo or a
 * paste, brings back those that it needs: a clock would have lost its digits, and the next save their pictures. And a
 * change of a bitmap font is an undo step, by which the font's pictures come and go.
 */
export function* watchDeletedResources(): Flow {
  let known: Known = { fonts: {}, bitmapFonts: {}, texts: {} }
  yield takeEvery(loadSettings, function* (): Flow {
    known = yield* select(getPresent)
  })
  yield takeEvery(ADDING, function* (): Flow {
    const { fonts, bitmapFonts, texts } = yield* select(getPresent)
    known = {
      fonts: { ...known.fonts, ...fonts },
      bitmapFonts: { ...known.bitmapFonts, ...bitmapFonts },
      texts: { ...known.texts, ...texts },
    }
  })
  yield takeEvery([loadSettings, addBitmapFontSuccess, addBitmapFonts], function* (): Flow {
    yield put(noteBitmapFonts(yield* select(getBitmapFonts)))
  })
  yield takeEvery([undo, redo, pasteElementsOfClipboard, pasteStyleOfClipboard], () => bringBack(known))
}

const getPresent = (state: RootState): Known => ({
  fonts: Object.fromEntries(getCustomFonts(state).map(font => [font.value, font])),
  bitmapFonts: getBitmapFonts(state),
  texts: getUserTextsById(state),
})

function* bringBack({ fonts, bitmapFonts, texts }: Known): Flow {
  const state = yield* select(all => all)
  // Another font may have the name by now, and the page tells fonts apart by their names.
  const names = getCustomFonts(state).map(({ name }) => name.toLowerCase())
  for (const { name, value } of Object.values(pick(fonts, getTrueTypeFontIdValuesInUse(state)))) {
    if (!names.includes(name.toLowerCase())) {
      yield put(addFontSuccess({ name, path: value }))
    }
  }
  const neededBitmapFonts = pick(bitmapFonts, getBitmapFontIdValuesInUse(state))
  const bitmapFontsOfStep = pick(state.watchface.present.bitmapFonts, getBitmapFontIds(state))
  const lostBitmapFonts = Object.entries({ ...neededBitmapFonts, ...bitmapFontsOfStep }).filter(
    ([id, font]) => getBitmapFont(id)(state) !== font,
  )
  if (lostBitmapFonts.length > 0) {
    yield put(addBitmapFonts(Object.fromEntries(lostBitmapFonts)))
  }
  const neededTexts = retrieveActiveStringResourcesId(state).filter(id => !isStringResourceIdIncluded(state, id))
  const lostTexts = pick(texts, neededTexts)
  if (Object.keys(lostTexts).length > 0) {
    yield put(updateUserStringResource(lostTexts))
  }
}

const pick = <Value>(all: Readonly<Record<string, Value>>, keys: readonly string[]): Record<string, Value> =>
  Object.fromEntries(Object.entries(all).filter(([key]) => keys.includes(key)))
