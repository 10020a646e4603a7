/*
 * Checks the import of pictures at two levels. The first tests call the list functions and the
 * choice of files directly, with a host made of plain functions. The others drive stories in a
 * real browser and compare the state of the page's store before and after. They share one page,
 * which the first of them uses as it was opened and the others switch to a story of their own.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, describe, expect, test } from 'vitest'
import { openStory } from '../../../scripts/openStory'
import { IPC_MESSAGE_OPEN_GENERAL_DIALOG } from '../../../share/constant/ipcMessages'
import { chooseAnimation } from '../../command/sequences'
import { provideHost } from '../../desktop/hostMessages'
import { openDialog } from '../../store/dialogs'
import type { AppStore } from '../../store/rootReducer'
import { getDialogVisibility } from '../../store/select/editor'
import { describeTree, getFaceScene, makeStore } from '../../store/testStore'
import { changeKind, type Kind, listPictures, toRequests } from './importedPictures'

const files = ['a.png', 'b.png', 'c.png'].map(name => ({ name, path: `/${name}` }))
/**
 * Starts with all three files as Image and applies the choices one after the other, as clicks in
 * the menu would.
 */
const choose = (...kinds: [path: string, kind: Kind][]) =>
  kinds.reduce((pictures, [path, kind]) => changeKind(pictures, path, kind), listPictures(files))

test('with one hand comes a whole clock, before all else', () => {
  // Only b.png is a hand. It also serves as its own hidden shadow, the other two hands and their
  // shadows are filled in with the simple pictures, and a.png and c.png follow as images.
  const requests = toRequests(choose(['/b.png', 'Minute']))
  // The check of the type is there for TypeScript, since only a param of type add is known to have
  // this value.
  const lines = requests.map(({ resourceId, param }) =>
    param.type === 'add'
      ? `${resourceId} ${param.value.imageType}${param.value.visible === false ? ' hidden' : ''}`
      : '',
  )
  expect(lines).toEqual([
    'sec_simple.png analogHandSec',
    'sec_shadow_simple.png analogHandSec hidden',
    'b.png analogHandMin',
    'b.png analogHandMin hidden',
    'hour_simple.png analogHandHour',
    'hour_shadow_simple.png analogHandHour hidden',
    'a.png image',
    'c.png image',
  ])
})

test('hands come first in their own order, and an unwanted one is no hand', () => {
  // In the order of the hands, Hour has index 4 and Hour shadow 5, while an Image ranks behind
  // them with 6. This gives c, a, b, although a was chosen first.
  const pictures = choose(['/a.png', 'Hour shadow'], ['/c.png', 'Hour'])
  expect(pictures.map(({ file }) => file.name)).toEqual(['c.png', 'a.png', 'b.png'])
  // Both hands lose their tick, so no clock is filled in and only b.png is left.
  const wanted = pictures.map(picture => ({ ...picture, isWanted: picture.kind === 'Image' }))
  expect(toRequests(wanted).map(({ resourceId }) => resourceId)).toEqual(['b.png'])
})

test('one file that can not be used refuses all for a new sequence', () => {
  // The host offers two paths and answers true and false for them. The one false is enough for an
  // empty result and a warning.
  const stop = provideHost({
    [IPC_MESSAGE_OPEN_GENERAL_DIALOG]: () => ['/a.png', '/b.txt'],
    'util:are-files-of-kind': (_kind, paths) => paths.map(path => path.endsWith('.png')),
  })
  const store = makeStore()
  expect(chooseAnimation(store, 'animation')).toEqual([])
  expect(getDialogVisibility('WarningDialog')(store.getState())).toBe(true)
  stop()
})

describe('in the browser', () => {
  let story: Awaited<ReturnType<typeof openStory>>
  let page: Page
  beforeAll(async () => {
    story = await openStory('Pictures/AddComponents')
    page = story.page
  })
  // The question mark covers a story that failed to open, so that the first error is not hidden by
  // a second one.
  afterAll(() => story?.stop())

  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  const getTree = async () => {
    // Only data can cross from the page to the test, not the store with its functions. An object
    // with nothing but getState is enough for getFaceScene.
    const state = await page.evaluate(() => (window as unknown as { store: AppStore }).store.getState())
    return describeTree(getFaceScene({ getState: () => state } as AppStore))
  }
  // Opens the menu of the row at this index and its submenu, and returns the line for Minute
  // without clicking it. The exact name keeps "Minute shadow" out.
  const openHands = async (index: number) => {
    await page.getByRole('button', { name: /^Kind/ }).nth(index).click()
    await page.getByRole('menuitem', { name: 'Analog clock' }).hover()
    return page.getByRole('menuitemcheckbox', { name: 'Minute', exact: true })
  }

  test('a picture becomes a hand, which no other picture can be then', async () => {
    // One more picture was dropped before the dialog had opened.
    await page.evaluate(() => {
      const { store } = window as unknown as { store: AppStore }
      const [file] = store.getState().editor.dialogInfos.ImportFileDialog?.options?.files ?? []
      // The added query makes the path differ from that of the first file. With the same path the
      // picture would be taken for one already listed.
      const options = { files: [{ name: 'late.png', path: `${file?.path}?1` }] }
      store.dispatch({
        type: 'editor/updateDialogInfo',
        payload: { dialog: 'ImportFileDialog', visibility: true, options },
      })
    })
    const before = await getTree()
    const pictures = () =>
      page
        .getByRole('dialog')
        .locator('img')
        .evaluateAll(all => all.map(one => (one as HTMLImageElement).naturalWidth > 0))
    // A width above 0 shows that a picture has really loaded, not just that its element is there.
    await expect.poll(pictures).toEqual(Array(9).fill(true))
    // The third row becomes Minute and moves to the top, where the next check finds it. The row
    // now second must then have Minute disabled.
    await (await openHands(2)).click()
    await page.getByText('Analog Clock', { exact: true }).waitFor()
    expect(await page.getByRole('button', { name: /^Kind/ }).first().innerText()).toBe('Minute')
    expect(await (await openHands(1)).getAttribute('aria-disabled')).toBe('true')
    await page.keyboard.press('Escape')
    await page.keyboard.press('Escape')
    // Unticks the last row, so that picture is not imported.
    await page.getByRole('checkbox').last().click()
    await press('ok')
    await expect.poll(getTree).not.toBe(before)
    // The new layers follow the old ones after a space, which the 1 skips. The brackets hold the
    // layers of the clock: three hands and three shadows, though only one was chosen.
    const added = (await getTree()).slice(before.length + 1)
    expect(/\((.*)\)/.exec(added)?.[1]?.split(' ')).toHaveLength(6)
  })

  test('a hidden notice imports at once, and Escape imports nothing', async () => {
    await story.show('Pictures/Sequence')
    const before = await getTree()
    await page.getByRole('dialog').waitFor()
    await page.keyboard.press('Escape')
    await page.getByRole('dialog').waitFor({ state: 'detached' })
    expect(await getTree()).toBe(before)
    // The action is made here and passed as an argument, because code that runs in the page can
    // not see the imports of the test.
    const open = openDialog('ImportImageSequenceDialog')
    const openAgain = () =>
      page.evaluate(action => (window as unknown as { store: AppStore }).store.dispatch(action), open)
    await openAgain()
    await page.getByText('Do not show again').click()
    await press('ok')
    await expect.poll(getTree).toBe(`${before} min_koi`)
    await openAgain()
    // The tick from the time before is now in force: the second import comes without a press of
    // OK.
    await expect.poll(getTree).toBe(`${before} min_koi min_koi`)
    expect(await page.getByRole('dialog').count()).toBe(0)
  })

  test('all hands of a clock get their new looks in one step', async () => {
    await story.show('Pictures/ClockStyle')
    const count = () =>
      page.evaluate(() => {
        // The first number counts the steps that can be undone, the others the styles of each
        // hand.
        const { past, present } = (window as unknown as { store: AppStore }).store.getState().watchface
        const hands = present.scenes[0]?.child.find(({ type }) => type === 'analogClock')?.child ?? []
        return [past.length, ...hands.map(({ categories }) => categories.style?.properties.images?.value.length)]
      })
    expect(await count()).toEqual([0, 3, 3, 3])
    // The first row is browsed twice and the last one once. The second choice replaces the first,
    // so that hand ends with 4 styles and not 5, and all of it makes a single step in the past.
    for (const hand of [0, 0, 2]) {
      await page.getByRole('button', { name: 'Browse' }).nth(hand).click()
    }
    await page.keyboard.press('Enter')
    await expect.poll(count).toEqual([1, 4, 3, 4])
  })
})
