import { expect, test } from 'vitest'
import type { FontInfo } from '../../../share/types/propertyValues'
import { TextElement } from '../../model/templates/elementTemplates'
import { make } from '../../model/testScene'
import { copySelected, pasteSelected } from '../../store/clipboard'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import { redo, undo } from '../../store/history'
import { getBitmapFont, getCustomFonts } from '../../store/select/settings'
import { getUserTextsById } from '../../store/select/texts'
import {
  addBitmapFontSuccess,
  addBitmapFonts,
  addFontSuccess,
  deleteBitmapFont,
  deleteCustomFont,
} from '../../store/setting'
import { removeUserStringResource, updateUserStringResource } from '../../store/stringResource'
import { getFace, openTestFace } from '../../store/testStore'
import { deleteSelected } from '../../store/watchface/layerTree'
import { setProperty } from '../../store/watchface/properties'
import { setFontProperty } from '../../store/watchface/texts'
import { createAppStore } from '../appStore'

const serif: FontInfo = { type: 'custom', name: 'Serif', value: 'file:///serif.ttf' }
const track: FontInfo = { type: 'bitmap', name: 'Track', value: 'Track' }
const digits = { size: 30, glyph: { 0: { src: 'file:///0.png', width: 9, height: 9 } } }
const texts = { shop: { defaultValue: 'Shop', localizationArray: [{ langLoc: 'de', value: 'Laden' }] } }

const setFont = (propValue: FontInfo) => setFontProperty({ category: 'textAppearance', propName: 'font', propValue })
const app = { type: 'custom', appId: '', customAppId: 'com.shop', stringResId: 'shop' } as const
const tap = { id: 'text', category: 'action' } as const
const tapEdits = [
  setProperty({ ...tap, propName: 'enabled', propValue: true }),
  setProperty({ ...tap, propName: 'action', propValue: { type: 'openApp', display: 'Open App', value: app } }),
]

test('a change of a bitmap font is a step of its own, which an undo takes back and a redo repeats', () => {
  const store = openTestFace([make('text', TextElement)], ['text'], createAppStore())
  const getDigits = () => [getBitmapFont('Track')(store.getState()), getFace(store).selectedElements.length]
  store.dispatch(addBitmapFonts({ Track: digits }))
  dispatchUndoable(store.dispatch, setFont(track))
  dispatchUndoable(store.dispatch, addBitmapFontSuccess({ bitmapFont: { id: 'Track', size: 30, glyph: {} } }))
  dispatchUndoable(store.dispatch, deleteSelected())
  for (const [action, expected] of [
    [undo(), [{ size: 30, glyph: {} }, 1]],
    [undo(), [digits, 1]],
    [redo(), [{ size: 30, glyph: {} }, 1]],
  ] as const) {
    store.dispatch(action)
    expect(getDigits()).toEqual(expected)
  }
})

test.each([
  ['its font', [setFont(serif)], [[serif], undefined, {}]],
  ['its bitmap font', [setFont(track)], [[], digits, {}]],
  ['its text', tapEdits, [[], undefined, texts]],
])('a layer that comes back brings %s back, and nothing else that was deleted', (_, uses, needed) => {
  const store = openTestFace([make('text', TextElement)], ['text'], createAppStore())
  const getKept = () => {
    const state = store.getState()
    return [getCustomFonts(state), getBitmapFont('Track')(state), getUserTextsById(state)]
  }
  const deleteAll = () => {
    dispatchUndoable(store.dispatch, deleteSelected())
    store.dispatch(deleteCustomFont(serif))
    store.dispatch(deleteBitmapFont('Track'))
    store.dispatch(removeUserStringResource('shop'))
    store.dispatch(updateUserStringResource({ title: { defaultValue: 'Moon', localizationArray: [] } }))
    store.dispatch(removeUserStringResource('title'))
    expect(getKept()).toEqual([[], undefined, {}])
  }
  store.dispatch(addFontSuccess({ name: 'Serif', path: serif.value }))
  store.dispatch(addBitmapFonts({ Track: digits }))
  store.dispatch(updateUserStringResource(texts))
  uses.map(store.dispatch)
  store.dispatch(copySelected())
  deleteAll()
  store.dispatch(undo())
  expect(getKept()).toEqual(needed)
  deleteAll()
  store.dispatch(pasteSelected())
  expect(getKept()).toEqual(needed)
})
