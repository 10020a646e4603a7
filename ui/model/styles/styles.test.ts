/*
 * Checks the edits of styles, style sets and theme colours by running them on small records and
 * comparing the result in short form. Helpers build the input, such as an image with numbered
 * styles or sets of one-letter elements, and other helpers reduce the outcome to names, indices or
 * strings. Many of the edits change their argument in place, so each case builds its own data, and
 * some tests look at the argument afterwards instead of at a returned value. The tables of cases
 * cover the ends of lists, where indices have to be clamped or cleared.
 */
import { expect, test } from 'vitest'
import type { Element } from '../../../share/types/element'
import type { StyleGroupEntry, StyleGroupItem, ThemeColors } from '../../../share/types/styleGroup'
import { MultimediaElement } from '../templates/elementTemplates'
import { make } from '../testScene'
import { deleteImageRefInfo, setStyleRes, updateStyleGroupSelectedItemIndex } from './elementStyles'
import { getIdleThumbnail } from './shownResource'
import { dropStyleGroupItems } from './styleGroupMoves'
import { getSelectedElements } from './styleGroupRange'
import { createStyleGroup, getNextStyleGroupIndex, getUpdatedStyleGroups, isStyleGroupInfo } from './styleGroups'
import { addThemeColor, changeThemeColor, changeThemeColorOrder, removeThemeColor } from './themeColors'

const file = (name: string) => ({ name, path: `/files/${name}` })

function makeStyled(count: number): Element {
  const element = make('image')
  for (let index = 1; index <= count; index++) {
    setStyleRes(element, file(`${index}`))
  }
  // The fallback object takes the write when the element has no image reference, so the helper
  // doesn't throw there.
  const reference = element.categories.image?.properties.referenceInfo
  Object.assign(reference ?? {}, { type: 'style' })
  return element
}
/**
 * Puts the saved index beside the value of the image's reference, since a removal has to keep the
 * two in step: both shift, or the first becomes undefined and the second -1.
 */
const getStyles = ({ categories }: Element) => ({
  names: categories.style?.properties.images?.value.map(style => style.name),
  chosen: categories.style?.properties.images?.savedStyleIndex,
  shown: categories.image?.properties.referenceInfo.value,
})

test('the first style brings an entry for the original, and the tenth entry is the last', () => {
  expect(getStyles(makeStyled(1)).names).toEqual(['Style 1', '1'])
  // The entry for the original counts towards the ten, so only nine of the twelve files find room.
  expect(getStyles(makeStyled(12)).names).toHaveLength(10)

  const animated = makeStyled(2)
  setStyleRes(animated, file('a.gif'), { defaultThumbnail: '/stored.png', insertPosition: 1 })
  const defaultThumbnail = { name: 'a.gif', path: '/stored.png' }
  expect(animated.categories.style?.properties.images?.value[1]).toMatchObject({ name: 'a.gif', defaultThumbnail })
})

test('a style that has become the first one stands for an animation that does not play, unless it has a picture of its own', () => {
  const animation = make('a', MultimediaElement)
  const thumbnail = file('still')
  const value = [{ ...file('a.gif'), thumbnail, needDelete: false }]
  Object.assign(animation.categories.style?.properties ?? {}, { images: { value } })
  expect(getIdleThumbnail(animation)).toBe('/files/still')
  Object.assign(animation.categories.trigger?.properties.thumbnail ?? {}, { value: file('own') })
  expect(getIdleThumbnail(animation)).toBe('/files/own')
})

// Indices include the original at 0. With 2 chosen, removing 1 moves the choice to 1, while
// removing 3 leaves it at 2. When the only added style goes, the original's entry goes too and the
// list is empty.
test.each([
  ['one before the chosen', 3, 2, 1, { names: ['Style 1', '2', '3'], chosen: 1, shown: 1 }],
  ['the chosen', 3, 2, 2, { names: ['Style 1', '1', '3'], chosen: undefined, shown: -1 }],
  ['one behind the chosen', 3, 2, 3, { names: ['Style 1', '1', '2'], chosen: 2, shown: 2 }],
  ['the only one', 1, 0, 1, { names: [], chosen: undefined, shown: -1 }],
])('removing %s of the styles', (_name, count, chosen, removed, expected) => {
  const element = makeStyled(count)
  updateStyleGroupSelectedItemIndex([element], chosen)
  deleteImageRefInfo(element, { value: removed })
  expect(getStyles(element)).toEqual(expected)
})

/** Sets with the given elements, named SET 1, SET 2 and so on. Their ids are A, B … */
const makeList = (...sets: string[]): StyleGroupEntry[] =>
  sets.map((elements, index) => ({ ...createStyleGroup([...elements], index + 1), id: 'ABC'.charAt(index) }))
/**
 * An entry without elements gives its name and a colon only. Joining without a separator is clear
 * because each element id is a single letter.
 */
const getSets = (list: readonly StyleGroupEntry[]) =>
  list.map(entry => `${entry.name}: ${isStyleGroupInfo(entry) ? entry.elements.join('') : ''}`)

test('style sets are numbered after the highest', () => {
  const color = { id: 'theme_color', name: 'SET 9', collapse: false, stringResId: '', styleOptions: [] }
  const [first, second, third] = makeList('x', 'y', 'z') as [StyleGroupEntry, StyleGroupEntry, StyleGroupEntry]
  expect(getNextStyleGroupIndex([color])).toBe(1)
  // The numbers read are 1, 4 and 0, as "x" is no number, so the next is 5. The colour entry's 9
  // doesn't count, because it has no elements.
  expect(getNextStyleGroupIndex([first, { ...second, name: 'SET 4' }, { ...third, name: 'SET x' }, color])).toBe(5)
})

test('a drop in the dialog moves elements between sets, and empty sets go', () => {
  const drop = (sets: string[], item: StyleGroupItem, targetId: string, above: boolean) => {
    // The drop writes the new parent into the selected item, so a copy keeps `x` fit for the next
    // case. `isFollowed` then tells whether that parent is in the returned list.
    const selection = [{ ...item }]
    const list = dropStyleGroupItems(makeList(...sets), selection, targetId, above, () => false)
    return { sets: getSets(list), isFollowed: list.some(({ id }) => id === selection[0]?.parentId) }
  }
  const x = { id: 'x', parentId: 'A' }
  expect(drop(['x', 'pq'], x, 'q', true)).toEqual({ sets: ['SET 2: pxq'], isFollowed: true })
  // The new set takes 3, one above the highest number, and stands before B because the drop was on
  // its upper part.
  expect(drop(['xy', 'pq'], x, 'B', true)).toEqual({ sets: ['SET 1: y', 'SET 3: x', 'SET 2: pq'], isFollowed: true })
  // An element alone in its set moves as the whole set. Here that set is also the target, so
  // nothing changes; in the next case it goes behind B and keeps its name.
  expect(drop(['x', 'pq'], x, 'A', false).sets).toEqual(['SET 1: x', 'SET 2: pq'])
  expect(drop(['x', 'pq'], x, 'B', false).sets).toEqual(['SET 2: pq', 'SET 1: x'])
  expect(drop(['xy', 'pq'], { id: 'A' }, 'p', false).sets).toEqual(['SET 2: pxyq'])
  // A set dropped on its own element stays as it is, since merging it into itself would remove it.
  expect(drop(['xy', 'pq'], { id: 'A' }, 'x', false).sets).toHaveLength(2)
})

// From the first end on, a range takes the rest of that end's set, then whole entries: from y in A
// to p in B it is y, z and B. If a set itself is the first end, it stands for its elements, so A
// and z give just A.
test.each([
  ['two elements of a set', 'x A', 'z A', ['x A', 'y A', 'z A']],
  ['elements of two sets', 'p B', 'y A', ['y A', 'z A', 'B']],
  ['a set and an element behind it', 'A', 'r C', ['A', 'B', 'C']],
  ['a set and an element of it', 'z A', 'A', ['A']],
  ['two sets', 'C', 'B', ['B', 'C']],
])('a range between %s', (_name, anchor, clicked, expected) => {
  const toItem = (text: string) => {
    const [id = '', parentId] = text.split(' ')
    return parentId ? { id, parentId } : { id }
  }
  const selected = getSelectedElements(makeList('xyz', 'pq', 'r'), toItem(anchor), toItem(clicked))
  expect(selected).toEqual(expected.map(toItem))
})

test('the listed sets lack the elements that are shown in neither mode', () => {
  const elements = { x: { ...make('x'), visible: false }, y: { ...make('y'), visible: false, visibleOnAOD: false } }
  const intact = makeList('x')
  // The same array comes back when nothing is dropped, and x stays although `visible` is false, as
  // it still shows in the other mode.
  expect(getUpdatedStyleGroups(intact, elements)).toBe(intact)
  // y is hidden in both modes and q has no element at all, so the first set keeps x and the
  // second, left empty, goes.
  expect(getSets(getUpdatedStyleGroups(makeList('xyq', 'y'), elements))).toEqual(['SET 1: x'])
})

const black = { r: 0, g: 0, b: 0, a: 255 }
/**
 * The red value equals the set's first position, which lets `getReds` show where each set has
 * moved.
 */
const makeColors = (count: number, defaultThemeColorIndex?: number): ThemeColors => ({
  defaultThemeColorIndex,
  themeColorList: Array.from({ length: count }, (_, r) => ({ colors: [{ ...black, r }, black, black] })),
})
const getReds = ({ themeColorList }: ThemeColors) => themeColorList.map(({ colors }) => colors[0]?.r)

// A default behind the removed set moves down by one; otherwise its index stays but is capped at
// the new last one. Removing 2 of three with default 2 gives 1. An empty list gives 0, and a
// missing default becomes the last set.
test.each([
  ['the last one', 3, 2, 2, 1],
  ['one before the default', 3, 2, 0, 1],
  ['one behind the default', 3, 0, 1, 0],
  ['a default in the middle', 3, 1, 1, 1],
  ['the only one', 1, 0, 0, 0],
  ['one without a default', 3, undefined, 0, 1],
])('removing %s of the theme colours', (_name, count, chosen, removed, expected) =>
  expect(removeThemeColor(makeColors(count, chosen), removed).defaultThemeColorIndex).toBe(expected),
)

test('theme colours are added, changed and moved together with their names', () => {
  const added = addThemeColor(makeColors(3, 0), { colors: [{ ...black, r: 3 }, black, black] })
  expect(added.defaultThemeColorIndex).toBe(3)
  const styleOptions = ['a', 'b', 'c', 'd'].map(stringResId => ({ stringResId }))
  const entry = { id: 'theme_color', name: 'Color', collapse: false, stringResId: '', styleOptions }
  // The options move along only in the entry without elements, so the set before it in the list is
  // passed over.
  changeThemeColorOrder(added, [...makeList('x'), entry], 0, 3)
  expect([getReds(added), styleOptions.map(option => option.stringResId)]).toEqual([
    [1, 2, 3, 0],
    ['b', 'c', 'd', 'a'],
  ])
  // A negative index changes nothing, which is why the first red value is still 1 below.
  changeThemeColor(added, -1, 0, black)
  changeThemeColor(added, 1, 0, { ...black, r: 9 })
  expect(getReds(added)).toEqual([1, 9, 3, 0])
})
