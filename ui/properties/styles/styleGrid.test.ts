/*
 * Checks reordering and deletion of styles on two levels. The table test dispatches store actions
 * on a face of three elements and looks at the style names, the chosen index, the names and
 * previews in the style set, and the undo. The browser tests drive a StyleGrid story by mouse and
 * keyboard. They share one page opened in beforeAll, so their order matters: the test of the keys
 * shows the story afresh, while the deletion test goes on with the page as it stands.
 */
import type { Locator, Page } from 'playwright-core'
import { afterAll, beforeAll, describe, expect, test } from 'vitest'
import { openStory } from '../../../scripts/openStory'
import type { StyleGroupInfo } from '../../../share/types/styleGroup'
import { STYLE_OPTION_STRING_RESOURCE_ID } from '../../data/texts/systemTexts'
import { setStyleRes, updateStyleGroupSelectedItemIndex } from '../../model/styles/elementStyles'
import { createStyleGroup } from '../../model/styles/styleGroups'
import { make } from '../../model/testScene'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import { undo } from '../../store/history'
import { getFace, getFaceElement, openTestFace } from '../../store/testStore'
import { changeStyleOrder, removeImageReferenceInfo } from '../../store/watchface/styleChoices'
import { setStyleGroups } from '../../store/watchface/styleGroups'

/**
 * Places count the own style as 0. Taking B from 1 to 3 turns own, B, C, D into own, C, D, B.
 */
const move = changeStyleOrder({ id: 'a', from: 1, to: 3 })
/**
 * The value is a place too: 2 is C, which leaves own, B, D.
 */
const remove = removeImageReferenceInfo({ id: 'a', type: 'style', value: 2 })

// Each row holds the title, the elements of the set, the action, the style names expected in
// element a, the names expected in the set, and the chosen index expected in a. In the first row
// the chosen B goes from 1 to 3 and the index follows it. In the last row c has just three styles,
// so after the deletion no element of the set has a fourth one and the names close up.
test.each([
  ['moved alone in its set takes names, previews and choice along', ['a'], move, 'Style 1 C D B', 'A C D B', 3],
  ['moved in a set of several leaves the choice of the others', ['a', 'b'], move, 'Style 1 C D B', 'A B C D', 1],
  ['deleted alone in its set leaves the others their names', ['a'], remove, 'Style 1 B D', 'A B D ', 1],
  ['deleted in a set of several leaves the names to the others', ['a', 'b'], remove, 'Style 1 B D', 'A B C D', 1],
  ['deleted last in a set of several takes its name along', ['a', 'c'], remove, 'Style 1 B D', 'A B D ', 1],
])('a style that is %s', (_, elements, action, styles, names, chosen) => {
  // Each letter adds one style behind the element's own, so 'BCD' makes four styles and 'BD'
  // three.
  const makeStyled = (id: string, names: string) => {
    const element = make(id)
    for (const name of names) {
      setStyleRes(element, { name, path: `/${name}.png` })
    }
    // Index 1 is B, the style that the move takes along.
    updateStyleGroupSelectedItemIndex([element], 1)
    return element
  }
  const store = openTestFace([makeStyled('a', 'BCD'), makeStyled('b', 'BCD'), makeStyled('c', 'BD')])
  const group = createStyleGroup(elements, 1)
  const styleOptions = group.styleOptions.map((option, index) => {
    // Past the fourth option charAt gives an empty string, so the later options keep the id they
    // were created with and get no preview.
    const stringResId = 'ABCD'.charAt(index) || option.stringResId
    return { stringResId, stylePreviews: index < 4 ? { name: stringResId, path: '' } : undefined }
  })
  store.dispatch(setStyleGroups([{ ...group, styleOptions }]))

  // Taken once the set is in place, so that the undo at the end has to take back the action alone.
  const before = getFace(store)
  dispatchUndoable(store.dispatch, action)
  const { value = [], savedStyleIndex } = getFaceElement(store, 'a').categories.style?.properties.images ?? {}
  expect(value.map(({ name }) => name).join(' ')).toBe(styles)
  expect(savedStyleIndex).toBe(chosen)
  const { styleOptions: options } = getFace(store).styleGroup.styleGroups[0] as StyleGroupInfo
  const shown = options.slice(0, 4)
  // An option left without a name of its own holds the default id, which is replaced by nothing.
  // That is where the trailing space in 'A B D ' comes from: the fourth entry is joined as an
  // empty one.
  expect(shown.map(({ stringResId }) => stringResId.replace(STYLE_OPTION_STRING_RESOURCE_ID, '')).join(' ')).toBe(names)
  expect(shown.map(({ stylePreviews }) => stylePreviews?.name).join(' ')).toBe(names)
  // Neither a move nor a deletion changes the number of options in the set.
  expect(options).toHaveLength(10)
  store.dispatch(undo())
  // toBe compares by identity, so the undo must bring back the former face object itself, not an
  // equal copy.
  expect(getFace(store)).toBe(before)
})

describe('in the browser', () => {
  let story: Awaited<ReturnType<typeof openStory>>
  let page: Page
  beforeAll(async () => {
    story = await openStory('StyleGrid/Image')
    page = story.page
  })
  // The story is still undefined if opening it failed, and then there is nothing to stop.
  afterAll(() => story?.stop())

  const getCells = (): Locator => page.getByRole('list', { name: 'Styles' }).getByRole('listitem')
  // Takes the word behind background_ from each image source, so that the order of the cells can
  // be compared by name.
  const getPictures = () =>
    getCells()
      .locator('img')
      .evaluateAll(images => images.map(image => /background_(\w+)/.exec((image as HTMLImageElement).src)?.[1]))

  test('a style is dragged to another place, but never before the own one', async () => {
    // The drop point is near the left edge of cell 1, which marks the place before it, so the
    // style from place 3 lands at 1.
    await getCells()
      .nth(3)
      .dragTo(getCells().nth(1), { targetPosition: { x: 10, y: 40 } })
    expect(await getPictures()).toEqual(['pond', 'dusk', 'carbon', 'guilloche', 'lanes', 'sunburst'])
    await getCells()
      .nth(3)
      .dragTo(getCells().nth(0), { targetPosition: { x: 10, y: 40 } })
    // Only the own style is checked, because the dragged one may go to a cell that the pointer
    // passed on its way.
    expect((await getPictures())[0]).toBe('pond')
  })

  test('the keys move a style, but never before the own one', async () => {
    await story.show('StyleGrid/Image')
    const [own, first, second, ...others] = await getPictures()
    await getCells().nth(2).getByRole('button').focus()
    // The first round swaps the two styles. The second finds the moved one already at place 1,
    // directly behind the own style, and the order has to stay.
    for (const _ of ['to the front', 'no further']) {
      await page.keyboard.press('Alt+ArrowLeft')
      expect(await getPictures()).toEqual([own, second, first, ...others])
    }
    await page.keyboard.press('Alt+ArrowRight')
    expect(await getPictures()).toEqual([own, first, second, ...others])
  })

  test('a style is deleted once the designer has agreed, the own one never', async () => {
    await getCells().nth(0).click({ button: 'right' })
    expect(await page.getByRole('menu').count()).toBe(0)
    // The first right click opens the menu and the second closes it. Since the second comes while
    // the menu is open, force skips Playwright's checks on the cell.
    for (const menus of [1, 0]) {
      await getCells().nth(1).click({ button: 'right', force: true })
      await expect.poll(() => page.getByRole('menu').count()).toBe(menus)
    }
    await getCells().nth(1).click({ button: 'middle' })
    expect(await page.getByRole('menuitem').allInnerTexts()).toEqual(['Swap Image', 'Delete'])
    await page.getByRole('menuitem', { name: 'Delete' }).click()
    await page.getByRole('dialog').getByText('Delete this style?').waitFor()
    // Escape declines the deletion, so all six styles must still be there.
    await page.keyboard.press('Escape')
    expect(await getCells().count()).toBe(6)
    await getCells().last().getByRole('button', { name: 'Delete' }).press('Enter')
    await page.getByRole('button', { name: 'ok' }).press('Enter')
    expect(await getCells().count()).toBe(5)
    // The button has gone with its style, and the keyboard goes on among the others, not at the page's first control.
    await page.evaluate(() => document.body.prepend(document.createElement('button')))
    await page.keyboard.press('Tab')
    await getCells().locator('button:focus').waitFor()
  })
})
