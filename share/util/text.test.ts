import { expect, test } from 'vitest'
import type { LanguageLocale } from '../constant/locales'
import { getError, getErrorCode } from './errors'
import { getFileTypes, isFontTypeExtension } from './fileTypes'
import { foldLetters, getURLPath, removeRestrictedChar } from './text'
import { convertToStringResourceId, getAppLabelStringResourceId, getStyleSetFormattedString } from './textIds'

const STYLE = { toUpperCase: true, type: 'STYLE', prefix: 'ID' }

test.each([
  ['Style 1', STYLE, 'ID_STYLE_1'],
  ['Größe', STYLE, 'ID_TEMPORARY_STYLE'],
  ['Straße', STYLE, 'ID_STRASSE'],
  ['', STYLE, 'ID_TEMPORARY'],
  ['two  \t words', {}, 'two_words'],
  ['1st', {}, 'ID_1st'],
  ['  ', {}, 'ID__'],
  ['a-b', {}, 'ID_TEMPORARY'],
])('the Text ID of "%s"', (text, options, id) => expect(convertToStringResourceId(text, options)).toBe(id))

test('the Text ID of a project', () => expect(getAppLabelStringResourceId('My Face')).toBe('ID_LABEL_MY_FACE'))

test.each<[LanguageLocale, string, number[], string]>([
  ['en_US', '%1$s option', [101], '101st option'],
  ['en_GB', '%s %d %i %f', [2, 3, 11], '2nd 3rd 11th %f'],
  ['ko_KR', '%2$s/%1$s', [1, 2, 3], '1번째/2번째'],
  ['de_DE', '%s %5d', [1, 2], '1 %5d'],
])('ordinal numbers in %s', (locale, format, numbers, text) => {
  expect(getStyleSetFormattedString(format, locale, ...numbers)).toBe(text)
})

test('texts for XML lose what it cannot carry', () => {
  expect(removeRestrictedChar('a\u0000\u0001\t\n\r\u001f\u007f\u0085\u009f\uffffb')).toBe('a\t\n\r\u0085b')
})

test('only the first file scheme is removed', () => {
  expect(getURLPath('file:///home/file://')).toBe('/home/file://')
})

test('failures as texts', () => {
  expect(getError('no space')).toBe('Error: no space')
  expect(getErrorCode(new Error('EACCES: permission denied'))).toBe('EACCES')
  expect(getErrorCode('no: space')).toBe('no: space')
})

test('kinds of files', () => {
  expect(['a.TTF', 'x\\b.otf', '.ttf', 'a.woff', 'a.ttf/b'].filter(isFontTypeExtension)).toEqual(['a.TTF', 'x\\b.otf'])
  expect(getFileTypes('image', true)).toEqual(['gif', 'jpg', 'jpeg', 'jfif', 'bmp', 'png', 'webp'])
})

test('a name is found whatever its case, also as a Mac writes it', () =>
  expect(foldLetters('Cafe\u0301 \u1109\u1175')).toBe(foldLetters('CAFÉ 시')))
