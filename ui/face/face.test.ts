/*
 * Opens stories in a real browser page and checks the face by its pixels, its DOM and the state of
 * its store. The tests share one page; actions go into the store through `dispatch`, and
 * `getLayers` reads the first scene back. The order of the tests counts: the ones on undo steps
 * and on Hebrew show no story of their own and work on what the tests before them left. Since
 * drawing can lag behind an action, many checks poll.
 */
import type { Page } from 'playwright-core'
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { getDrawnViews, watchDrawnViews } from '../../scripts/drawnViews'
import { openStory } from '../../scripts/openStory'
import type { Element, Scene } from '../../share/types/element'
import type { PropertyUpdateInfo } from '../../share/types/propertyChange'
import { loadScene } from '../store/watchface/document'
import { makeGroup, makeMask } from '../store/watchface/grouping'
import { hideElement, lockSelected } from '../store/watchface/layerStates'
import { addTriggerDefaultThumbnailInfo, setResourceReferenceInfo } from '../store/watchface/media'
import { setMultipleProperty } from '../store/watchface/properties'
import { changeCurrentElements, setSelectedElementAll } from '../store/watchface/selection'
import { setFontStyleProperty } from '../store/watchface/texts'

let story: Awaited<ReturnType<typeof openStory>>
let page: Page
beforeAll(async () => {
  story = await openStory('Face/Rich', { prepare: watchDrawnViews })
  page = story.page
})
afterAll(() => story?.stop())

/**
 * The action is serialised on its way into the page, so it can carry plain data but no functions.
 * The promise waits for the dispatch, not for the drawing.
 */
const dispatch = (action: { type: string; payload?: unknown }) =>
  page.evaluate(given => Reflect.get(window, 'store').dispatch(given), action)

/**
 * What comes back is a copy; changing it leaves the page's store as it is.
 */
const getLayers = (): Promise<readonly Element[]> =>
  page.evaluate(() => Reflect.get(window, 'store').getState().watchface.present.scenes[0].child)

test('a second that passes is written into the face without drawing a view', async () => {
  const readTexts = () => page.locator('main svg:has(text)').allTextContents()
  const before = await readTexts()
  const drawn = await getDrawnViews(page, () =>
    dispatch({ type: 'dataSource/updateTickInfo', payload: { SEC_IN_DAY: 100, MSEC: 0 } }),
  )
  const texts = await readTexts()
  // Texts are compared by their place, so both readings need the same texts in the same order. A
  // layer added to the story whose text changes at this tick alters the number.
  expect(texts.filter((text, index) => text !== before[index])).toHaveLength(34)
  expect(drawn).toEqual({})
})

test('the face is painted as its layers say', async () => {
  await story.show('Face/Kinds')
  const preview = page.locator('main > div').nth(1)
  /** Which of red, green and blue are strong, at some points of the face. */
  const getColors = async (...points: (readonly [x: number, y: number])[]) => {
    const picture = sharp(await preview.screenshot()).removeAlpha()
    const { data, info } = await picture.raw().toBuffer({ resolveWithObject: true })
    return points.map(([x, y]) => {
      // Pixels lie row by row: in a picture 400 wide with 3 channels, the point 61, 230 starts at
      // (230 × 400 + 61) × 3 = 276183.
      const at = (y * info.width + x) * info.channels
      return [...data.subarray(at, at + 3)].map(value => (value > 127 ? 1 : 0)).join('')
    })
  }
  const [left, right, sweep, tinted, icon] = [
    [61, 230],
    [138, 230],
    [349, 95],
    [22, 225],
    [190, 162],
  ] as const
  const [inMask, beside, beyond] = [
    [230, 300],
    [196, 300],
    [280, 300],
  ] as const
  // Each try takes a new screenshot until the face is painted; the mask's points can then be read
  // once.
  await expect.poll(() => getColors(left, right, sweep, tinted, icon)).toEqual(['010', '101', '010', '100', '111'])
  expect(await getColors(inMask, beside, beyond)).toEqual(['101', '000', '000'])

  const bar = (await getLayers()).find(({ name }) => name === 'Circular bar')
  // Alpha 102 is 40 percent. On black, one coat of this white gives 102, which counts as weak; two
  // coats give 102 + 0.6 × 102, about 163, which counts as strong. So the two points tell how
  // often the colour was laid on.
  const translucent = { colorType: 'solid', color: { r: 255, g: 255, b: 255, a: 102 }, backgroundOpacity: 100 }
  const [filled, track] = [
    [380, 285],
    [348, 208],
  ] as const
  const changes = Object.entries(translucent).map(
    ([propName, propValue]) => ({ id: bar?.id, category: 'color', propName, propValue }) as PropertyUpdateInfo,
  )
  await dispatch(setMultipleProperty(changes))
  await expect.poll(() => getColors(filled, track)).toEqual(['111', '000'])

  const slots = (await getLayers()).filter(({ type }) => type === 'complicationSlot')
  const place = { category: 'complicationSlotPreview', propName: 'defaultProvider' } as const
  await dispatch(setMultipleProperty(slots.map(({ id }) => ({ id, ...place, propValue: 'EMPTY' }))))
  await expect.poll(() => getColors(icon)).toEqual(['000'])
})

test('only a changed text becomes an undo step, and Escape leaves it as it was', async () => {
  const countSteps = () => page.evaluate(() => Reflect.get(window, 'store').getState().watchface.past.length)
  const type = async (text: string, key: string) => {
    await page.locator('main > div').first().locator('[tabindex]').first().focus()
    await page.getByRole('textbox').fill(text)
    await page.getByRole('textbox').press(key)
    // The steps are counted only after the editor has closed, as a change made on closing could be
    // missed otherwise.
    await page.getByRole('textbox').waitFor({ state: 'detached' })
    return countSteps()
  }
  // The entries run one after the other. Enter on `Text` adds no step because the layer says that
  // already; `Moon` then makes the first.
  expect([await type('Moon', 'Escape'), await type('Text', 'Enter'), await type('Moon', 'Enter')]).toEqual([0, 0, 1])
  const editable = page.locator('main > div').first().locator('[tabindex]')
  expect(await editable.count()).toBe(1)
  await dispatch(setSelectedElementAll())
  await dispatch(makeGroup())
  await dispatch(lockSelected())
  expect(await editable.count()).toBe(0)
})

test('a Hebrew text is read from the right, with its signs', async () => {
  const [text] = await page.locator('main > div').first().locator('svg text').all()
  const places = await text?.evaluate((node: SVGTextElement) => {
    const written = node.textContent
    node.textContent = 'שלום (12%)!'
    const all = Array.from({ length: node.getNumberOfChars() }, (_, at) => node.getExtentOfChar(at).x)
    // React doesn't know of the borrowed text, so the layer's own has to come back for later use
    // of the page.
    node.textContent = written
    // These are the first letter, the space, the opening and closing brackets and the exclamation
    // mark. The digits are left out, as they run from left to right even in Hebrew.
    return [all[0], all[4], all[5], all[9], all[10]]
  })
  expect(places).toEqual(places?.toSorted((a = 0, b = 0) => b - a))
  // Equal places would pass the check of the order, and so would a missing text; five different
  // values rule out both.
  expect(new Set(places).size).toBe(5)
})

test('what is hidden in a clock clips nothing, and an opened mask makes each layer fainter once', async () => {
  await story.show('Face/Kinds')
  const layers = await getLayers()
  const [clock, group] = ['Digits', 'Group 1'].map(wanted => layers.find(({ name }) => name === wanted))
  const [digit, shape] = [clock, group].map(container => container?.child?.[0]?.id ?? '')
  const select = (...ids: (string | undefined)[]) => dispatch(changeCurrentElements({ elements: ids.map(String) }))
  await select(clock?.id, group?.id)
  await dispatch(makeMask())
  await select()
  const clipping = page.locator('main > div').nth(1).locator('mask text')
  expect(await clipping.count()).toBe(2)
  await dispatch(hideElement({ ids: [String(digit)] }))
  expect(await clipping.count()).toBe(1)

  await select(shape)
  const opacity = await page.locator(`[id="${shape}"] svg`).evaluate(drawing => {
    // The fill opacity of the drawing times the opacity of each ancestor is what the eye gets. A
    // factor of 0.7 applied twice would give 0.49 and miss the expected value.
    let product = Number(getComputedStyle(drawing).fillOpacity)
    for (let node: HTMLElement | null = drawing.parentElement; node; node = node.parentElement) {
      product *= Number(getComputedStyle(node).opacity)
    }
    return product
  })
  expect(opacity).toBeCloseTo(0.7)
})

test('an animation keeps the number of its own frames while its other styles are shown too', async () => {
  await story.show('Face/Styles')
  /** One of the pictures is that of the index. */
  const countPictures = async () => {
    const pictures = page.locator('image[href^="data:image/;"]')
    return new Set(await pictures.evaluateAll(all => all.map(picture => picture.getAttribute('href')))).size
  }
  await expect.poll(countPictures).toBe(2)
  const findAnimation = async () => (await getLayers()).find(({ type }) => type === 'multimedia')
  const getFrameCount = async () => (await findAnimation())?.categories.multimedia?.properties.frameCount.value
  await expect.poll(getFrameCount).toBeGreaterThan(1) // it comes after the picture
  const [id, value] = await page.evaluate(() => {
    const { getState, subscribe } = Reflect.get(window, 'store')
    const find = () => getState().watchface.present.scenes[0].child.find((one: Element) => one.type === 'multimedia')
    const getCount = () => find().categories.multimedia.properties.frameCount.value
    // The store is watched from here on, so that a frame count that is wrong only for a moment is
    // caught too; polling could miss it.
    const counts = new Set([getCount()])
    subscribe(() => counts.add(getCount()))
    Object.assign(window, { counts })
    return [find().id, `${document.createElement('canvas').toDataURL('image/webp')}#still.webp`]
  })
  // The style's payload names no element, so the selection has to say which one gets it.
  await dispatch(changeCurrentElements({ elements: [id] }))
  await dispatch(setFontStyleProperty({ name: 'still', value }))
  await expect.poll(countPictures).toBe(3)
  expect(await page.evaluate(() => Reflect.get(window, 'counts').size)).toBe(1)
})

test('the first frame of a style never stands for the own file of an animation', async () => {
  await story.show('Face/Kinds')
  const findAnimation = async () => (await getLayers()).find(({ type }) => type === 'multimedia')
  const getThumbnail = async () => (await findAnimation())?.categories.trigger?.properties.defaultThumbnail.value.name
  await expect.poll(getThumbnail).toBeTruthy()
  const { id = '' } = (await findAnimation()) ?? {}
  const picture = page.locator('main > div').first().locator(`[id="${id}"] image`)
  const own = await picture.getAttribute('href')
  const value = await page.evaluate(() => `${document.createElement('canvas').toDataURL('image/webp')}#still.webp`)
  await dispatch(changeCurrentElements({ elements: [id] }))
  await dispatch(setFontStyleProperty({ name: 'still', value }))
  await dispatch(setResourceReferenceInfo({ id, type: 'style', value: 1 }))
  await dispatch(addTriggerDefaultThumbnailInfo({ id, name: '', path: '' }))
  await expect.poll(() => picture.getAttribute('href')).not.toBe(own)
  // Read only after the picture has changed, so that style 1 is already shown; back on style 0 the
  // thumbnail has to be filled in again.
  expect(await getThumbnail()).toBe('')
  await dispatch(setResourceReferenceInfo({ id, type: 'style', value: 0 }))
  await expect.poll(getThumbnail).toBeTruthy()
})

test('a damaged layer takes no other along, and shows again once it is mended', async () => {
  await story.show('Face/Kinds')
  const countLayers = () => page.locator('main > div').first().locator('div[id]').count()
  const scenes: Scene[] = await page.evaluate(() => Reflect.get(window, 'store').getState().watchface.present.scenes)
  const count = await countLayers()
  // The copy keeps `scenes` whole, since it is loaded again below to mend the layer.
  const damaged = structuredClone(scenes)
  // All categories give way to an empty placement. Without a text layer nothing would be damaged,
  // and the count below would fail.
  Object.assign(damaged[0]?.child.find(({ type }) => type === 'text') ?? {}, { categories: { placement: {} } })
  await dispatch(loadScene(damaged))
  await expect.poll(countLayers).toBe(count - 1)
  await dispatch(loadScene(scenes))
  await expect.poll(countLayers).toBe(count)
})
