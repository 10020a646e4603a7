import { expect, test } from 'vitest'
import { deepClone, getDeepValue, setDeepValue, traverse } from './objects'

test('values deep inside a tree', () => {
  const tree = { categories: { placement: { x: 1 } }, list: [{ name: 'a' }] }
  const copy = deepClone(tree)
  expect(setDeepValue(copy, ['list', 0, 'name'], 'b')).toBe(true)
  expect(setDeepValue(copy, ['categories', 'placement', 'y'], 2)).toBe(true)
  expect(setDeepValue(copy, ['categories', 'style', 'images', 'value'], [])).toBe(false)
  expect(copy).toEqual({ categories: { placement: { x: 1, y: 2 } }, list: [{ name: 'b' }] })
  expect(tree.list).toEqual([{ name: 'a' }])
  expect(getDeepValue(copy, ['categories', 'style', 'images'])).toBeUndefined()
  expect(getDeepValue(copy, [])).toBe(copy)
})

test('a visitor may replace what has not been reached yet, but not what it stands on', () => {
  const visited: string[] = []
  const tree = { id: 1, child: [{ old: 1 }], text: { old: 2 } }
  traverse(tree, (record, key) => {
    visited.push(key)
    if (key === 'id') {
      record.child = [{ a: 1, b: 2 }, { c: 3 }]
    }
    if (key === 'text') {
      record.text = { added: 1 }
    }
  })
  expect(visited).toEqual(['id', 'child', 'a', 'b', 'c', 'text', 'old'])
})
