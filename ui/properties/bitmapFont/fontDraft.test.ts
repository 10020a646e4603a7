/*
 * Checks the bitmap font draft from dropped files to the stored font. The first tests call the
 * pure draft functions on plain objects, without any host. The test of two quick edits needs a
 * running app, whose file copies are held back so that it can answer them in an order of its own
 * choosing. The remaining ones pin down addresses and stored sizes.
 */
import path from 'node:path'
import { expect, test } from 'vitest'
import { providePageImages } from '../../../scripts/pageImages'
import { IPC_MESSAGE_COPY_FILES } from '../../../share/constant/ipcMessages'
import { provideHost } from '../../desktop/hostMessages'
import { startTestApp } from '../../flow/testApp'
import { addBitmapFont, addBitmapFontSuccess } from '../../store/setting'
import { makeStore } from '../../store/testStore'
import { addAll, describeInvalid, describeTaken, takeDroppedGlyphs } from './dropGlyphs'
import { addGlyph, calculateImageHeight, getPictureAddress, makeUrl, readDraft, removeGlyph } from './fontDraft'
import { getCustomList } from './glyphSets'

// The key `__proto__` must behave like any other text: computed keys and Object.fromEntries define
// it as an own property, where a plain assignment would set the prototype and lose the picture.
test('dropped pictures go to texts without a row, and the designer is asked about the others', () => {
  const font = addGlyph(readDraft(makeStore().getState(), ''), '0', '/old.png')
  const result = takeDroppedGlyphs(font, {
    pictures: [
      ['0', '/drop/0.png'],
      ['FULL', '/drop/FULL.png'],
      ['__proto__', '/drop/__proto__.png'],
    ],
    invalid: [],
  })
  // The row '0' still has its old picture. Integer-like keys come first in an object, the others
  // in the order of their insertion.
  expect([Object.keys(result.font.glyph), result.font.glyph[0]?.path]).toEqual([['0', 'FULL', '__proto__'], '/old.png'])
  // Adding the taken pictures afterwards is what a designer's yes amounts to: the same key gets
  // the new path.
  expect(addAll(result.font, result.taken).glyph[0]?.path).toBe('/drop/0.png')
  // '0' is left out as a predefined text; the others have 9, 4 and 3 letters.
  expect(getCustomList(addGlyph(result.font, 'DAY').glyph)).toEqual(['__proto__', 'FULL', 'DAY'])
  expect(Object.keys(removeGlyph(result.font, '__proto__').glyph)).toEqual(['0', 'FULL'])
})

test('messages count what they name', () => {
  expect([describeInvalid(['a.txt']), describeInvalid(['a.txt', 'b'])]).toEqual([
    "'a.txt' is invalid or unsupported.",
    "'a.txt', 'b' are invalid or unsupported.",
  ])
  expect([describeTaken(['0']), describeTaken(['0', 'AM'])]).toEqual([
    "'0' already exists. Do you want to replace it?",
    "'0', 'AM' already exist. Do you want to replace it?",
  ])
})

// The path is empty for a stored glyph, so the address comes from its url, with the time of
// reading as the query.
test('a font keeps its pictures and its name, whatever this is', () => {
  const store = makeStore()
  const glyph = { 1: { copied: true, path: '', url: 'file:///a/50% #1.png', width: 8, height: 9 } }
  store.dispatch(addBitmapFontSuccess({ bitmapFont: { id: '__proto__', size: 30, glyph } }))
  const draft = readDraft(store.getState(), '__proto__')
  expect(draft).toMatchObject({ size: 30, glyph: { 1: glyph[1] } })
  expect(draft.glyph[1] && getPictureAddress(draft.glyph[1])).toMatch(/^\/file\/a\/50%25%20%231\.png\?\d+$/)
})

// The first font is not stored yet when the second edit reads its draft, so '1' has to come from
// the font that is still being imported.
test('a font that is edited again before it is stored has all of its pictures', async () => {
  providePageImages()
  const copies: ((files: Record<string, string>) => void)[] = []
  const app = startTestApp({})
  // Each copy request waits here until the test resolves it.
  const restore = provideHost({ [IPC_MESSAGE_COPY_FILES]: () => new Promise(resolve => copies.push(resolve)) })
  const add = (key: string) => {
    const bitmapFont = addGlyph({ ...readDraft(app.store.getState(), 'Digits'), id: 'Digits' }, key, `/${key}.png`)
    app.store.dispatch(addBitmapFont({ bitmapFont }))
  }
  add('1')
  add('2')
  const picture = `file://${path.resolve('resources/sample/image/frog.png')}`
  // The later request, with two pictures, is answered first. The late answer to the earlier one,
  // with a single picture, must not take '2' away again.
  copies[1]?.({ 0: picture, 1: picture })
  await app.until(({ projects }) => projects.imports === 1)
  copies[0]?.({ 0: picture })
  await app.until(({ projects }) => projects.imports === 0)
  expect(Object.keys(app.store.getState().setting.bitmapFonts.Digits?.glyph ?? {})).toEqual(['1', '2'])
  restore()
  app.stop()
})

// The expected heights follow from a limit of 2250 on the longer side: 4500 by 3000 gives 2250 /
// 4500 * 3000 = 1500, while 100 by 40 is within it and stays.
test.each([
  [4500, 3000, 1500],
  [100, 3000, 2250],
  [1000, 4500, 2250],
  [100, 40, 40],
])('a picture of %d by %d pixels is stored %d high', (naturalWidth, naturalHeight, height) =>
  expect(calculateImageHeight({ naturalWidth, naturalHeight })).toBe(height),
)

test('the letter of a drive stays as it is in an address', () =>
  expect(makeUrl('C:\\my fonts\\#1.png')).toBe('file://C:/my%20fonts/%231.png'))
