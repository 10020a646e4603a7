import { createWriteStream, existsSync, mkdtempSync, rmSync } from 'node:fs'
import { symlink } from 'node:fs/promises'
import os from 'node:os'
import path from 'node:path'
import { pipeline } from 'node:stream/promises'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { ZipFile } from 'yazl'
import { loadStringResources, zipResourceFile } from './stringArchive'
import { convertJsonToStringResources } from './stringResources'

const folder = mkdtempSync(path.join(os.tmpdir(), 'strings-test-'))
const getPath = (name: string) => path.join(folder, name)

beforeAll(() => void vi.spyOn(console, 'error').mockImplementation(() => {}))
afterAll(() => {
  vi.restoreAllMocks()
  rmSync(folder, { recursive: true })
})

test('texts come back from an archive as they went in', async () => {
  const table = {
    default: { ID_A: `@It's "5 < 6" & so?`, ID_B: '', 'ID.C_1': ' a@b  c\nd \\n ' },
    ko_KR: { ID_A: '시계' },
    fr: { ID_A: 'Ça', ID_B: ' ' },
    in: { ID_A: "C:\\users \\_(x)_ \\u00e9 it\\'s\\" },
  }
  await zipResourceFile(getPath('texts'), { ...table, '../../up': { ID_A: 'x' }, xx: { ID_A: 'x' } })
  await zipResourceFile(getPath('texts.zip'), { ...table, fr: { ID_A: 'Ç\u000ba', ID_B: ' ' } })
  expect(existsSync(getPath('texts')) || existsSync(getPath('texts.zip.zip'))).toBe(false)
  expect(await loadStringResources(getPath('texts.zip'))).toEqual({ result: table })

  const files = convertJsonToStringResources(table)
  expect([...files.keys()]).toEqual([
    'values/strings.xml',
    'values-ko-rKR/strings.xml',
    'values-fr/strings.xml',
    'values-in/strings.xml',
  ])
  expect(files.get('values-ko-rKR/strings.xml')).toBe(
    '<?xml version="1.0" encoding="utf-8" standalone="no"?>\n' +
      '<resources>\n  <string name="ID_A" formatted="false">시계</string>\n</resources>\n',
  )
  expect(files.get('values/strings.xml')).toContain(`>\\@It\\'s \\"5 &lt; 6\\" &amp; so\\?</string>`)
  expect(files.get('values-in/strings.xml')).toContain(String.raw`>C:\\users \\_(x)_ \u00e9 it\\\'s\\</string>`)
  const packed = convertJsonToStringResources(table, true)
  expect(packed.get('values-fr/strings.xml')).not.toContain('ID_B')
  expect(packed.get('values/strings.xml')).toContain(String.raw`>\u0020a\@b \u0020c\u000ad \n\u0020</string>`)
})

test('an import takes what it knows and leaves the rest', async () => {
  const load = async (entries: Record<string, string>) => {
    const zip = new ZipFile()
    for (const [name, text] of Object.entries(entries)) {
      zip.addBuffer(Buffer.from(text), name)
    }
    zip.end()
    await pipeline(zip.outputStream, createWriteStream(getPath('import.zip')))
    return loadStringResources(getPath('import.zip'))
  }
  const texts = (...ids: string[]) => `<resources>${ids.map(id => `<string name="${id}">${id}</string>`)}</resources>`
  const nothing = { err: { message: 'There are no data to import in the file.' } }

  expect(
    await load({
      'res/values/a.XML': texts('ID_A'),
      'res/values/b.xml': texts('ID_B', '1D', 'ID-C'),
      'res/values/c.xml': texts(),
      // Editors on Windows begin a text with this mark.
      'res/values-en-US/strings.xml': `\ufeff${texts('ID_U')}`,
      'res/values-iw-rIL/strings.xml': texts('ID_H'),
      'res/values-id/strings.xml': texts('ID_I'),
      'res/values-de/strings.xml': '<resources><string',
      'res/values-xx/strings.xml': texts('ID_X'),
      'strings.xml': texts('ID_O'),
      'res/values-fr/notes.txt': texts('ID_T'),
    }),
  ).toEqual({
    result: { default: { ID_B: 'ID_B' }, en_US: { ID_U: 'ID_U' }, he_IL: { ID_H: 'ID_H' }, in: { ID_I: 'ID_I' } },
  })
  expect(await load({ 'values-xx/strings.xml': texts('ID_X') })).toEqual(nothing)
  expect(
    await load({ 'values/strings.xml': texts('ID_A'), 'values-de/huge.xml': texts('x'.repeat(20 << 20)) }),
  ).toEqual(nothing)
  expect(await loadStringResources(getPath('missing.zip'))).toEqual(nothing)
  await symlink('loop.zip', getPath('loop.zip')) // leads nowhere
  const message = `Too many symbolic links encountered: ${getPath('loop.zip')}`
  expect(await loadStringResources(getPath('loop.zip'))).toEqual({ err: { message } })
})
