import { expect, test } from 'vitest'
import type { ProjectDocument } from '../../../share/types/projectDocument'
import { readDocument, writeDocument } from './projectDocument'

test('addresses of project files follow the folder, and nothing else does', () => {
  const make = (folder: string, indexType: string) =>
    ({
      value: `${folder}res/drawable-nodpi/moon.old.png`,
      defaultThumbnail: `${folder}res/drawable-nodpi/steam.png`,
      src: 'file:///home/moon/pictures/sun.png',
      path: `It lies at "${folder}res/a.png"\\`,
      name: 'file:///tmp/1/res/font/Star.ttf',
      indexType: { value: indexType },
    }) as unknown as ProjectDocument
  const { text, resources } = writeDocument(make('file:///tmp/1/', 'number'), 'file:///tmp/1/')
  expect(JSON.parse(text).value).toBe('file://res/drawable-nodpi/moon.old.png')
  expect(resources).toEqual(['moon.old', 'steam', 'sun', 'Star'])

  const read = readDocument(text, 'file:///tmp/2/')
  expect(read.document).toEqual({ ...make('file:///tmp/2/', 'custom'), path: 'It lies at "file:///tmp/1/res/a.png"\\' })
  expect(read.resources).toEqual(resources)
})
