import { expect, test, vi } from 'vitest'
import type { Element } from '../../../share/types/element'
import type { FontInfo } from '../../../share/types/propertyValues'
import { DefaultAdjustmentColor } from '../../../share/util/colors'
import { deepClone } from '../../../share/util/objects'
import { handleUpdateExpression } from '../../model/elements/expressions'
import { createStyleGroup } from '../../model/styles/styleGroups'
import {
  AnalogClockElement,
  AnalogHandElementCustom,
  AnalogHandElementHour,
  AnalogHandElementMin,
  AnalogHandElementSec,
  AnimationElement,
  ImageElement,
  IndexElement,
  MultimediaElement,
  TextElement,
} from '../../model/templates/elementTemplates'
import { make, makeGroup, makeTestScene } from '../../model/testScene'
import type { ConversionServices, MediaService } from '../context'
import { convertXml, type Face } from '../convertXml'
import { createTestServices, testFace } from '../testContext'

const box: [number, number, number, number] = [100, 100, 200, 200]
const path = (name: string) => `file:///face/res/drawable-nodpi/${name}.png`

/** An element with the picture that its id names, and with further values of its properties. */
function makePicture(template: Element, id: string, values: Record<string, object> = {}): Element {
  const element = make(id, template, box)
  const image = element.categories.image?.properties.image
  if (image) {
    image.value = path(id)
  }
  for (const [category, properties] of Object.entries(values)) {
    for (const [name, value] of Object.entries(properties)) {
      Object.assign(element.categories[category as 'image']?.properties[name as 'image'] ?? {}, { value })
    }
  }
  return element
}

const addStyles = (element: Element, ...names: string[]): Element => {
  const styles = ['', ...names].map(name => ({ name, path: name && path(name), needDelete: false }))
  Object.assign(element.categories.style?.properties.images ?? {}, { value: styles })
  return element
}
const makeSet = (id: string, ...elements: string[]) => ({ ...createStyleGroup(elements, 1), id })

type Work = Parameters<typeof createTestServices>[0]
async function convert(children: Element[], changes: Partial<Face> = {}, work: Work | ConversionServices = {}) {
  const services = 'madePictures' in work ? work : createTestServices(work)
  const result = await convertXml(services, { ...testFace, scene: makeTestScene(deepClone(children)), ...changes })
  return { ...result, scene: /<Scene[^>]*>(.*)<\/Scene>/s.exec(result.xml)?.[1] ?? '' }
}

/** Twenty empty columns on the left are gone. */
const trimLeft: MediaService['trim'] = async srcPath => ({
  srcPath,
  destPath: srcPath.replace('.png', '_trimmed.png'),
  width: 180,
  height: 200,
  trimOffsetLeft: -20,
  trimOffsetTop: 0,
})

test('what is left of a trimmed picture stays where it was', async () => {
  const { scene, resources } = await convert([makePicture(ImageElement, 'dial')], {}, { trim: trimLeft })
  expect(scene).toBe(
    '<PartImage x="120" y="100" width="180" height="200" name="dial_dial" pivotX="0.4444444" alpha="255"><Image resource="dial_trimmed"/></PartImage>',
  )
  expect(resources.image).toEqual(['dial_trimmed.png'])

  const growing = makePicture(ImageElement, 'dial')
  handleUpdateExpression(growing, { id: 'dial', category: 'dimension', propName: 'width', value: '[SEC]' })
  const untouched = await convert([growing], {}, { trim: trimLeft })
  expect(untouched.scene).toContain('width="200"')
  expect(untouched.resources.image).toEqual(['dial.png'])
})

test('a theme colour tints a group that has the place of the picture', async () => {
  const changes = { themeColors: [['#ff0000ff', '#00ff00ff', '#0000ffff']] }
  const image = { ...makePicture(ImageElement, 'dial'), applyThemeColor: true }
  expect((await convert([image], changes, { trim: trimLeft })).scene).toBe(
    '<Group x="100" y="100" width="200" height="200" name="dial_dial" tintColor="#ffff0000" alpha="255"><PartImage x="20" y="0" width="180" height="200" name="dial_dial" pivotX="0.4444444"><Image resource="dial_trimmed"/></PartImage></Group>',
  )
})

test('pictures that a tap changes are recoloured and share one box', async () => {
  const value = [{ path: path('moon') }, { path: path('star') }]
  const image = makePicture(ImageElement, 'sun', {
    image: { adjustmentColor: { ...DefaultAdjustmentColor, h: 20 } },
    action: { enabled: true, actionType: 'changeImage', action: { type: 'changeImage', display: '', value } },
  })
  const work = { trim: trimLeft, recolor: async (source: string) => source.replace('.png', '_red.png') }
  expect((await convert([image], {}, work)).scene).toContain(
    'width="200" height="200" name="sun_sun" alpha="255"><Images change="TAP"><Image resource="sun_red"/><Image resource="moon_red"/><Image resource="star_red"/></Images>',
  )
})

test('options stand in their order although the first picture is the slowest', async () => {
  // The set has one option less.
  const image = addStyles(makePicture(ImageElement, 'a'), 'b', 'c', 'd')
  const trim: MediaService['trim'] = async source => {
    await new Promise(resolve => setTimeout(resolve, source.endsWith('a.png') ? 20 : 0))
    return trimLeft(source, { w: 1, h: 1 })
  }
  const styleGroups = [makeSet('set', 'a')]
  const stylePreviews = { set: ['p0.png', 'p1.png', 'p2.png'] }
  const { scene, xml } = await convert([image], { styleGroups, stylePreviews }, { trim })
  expect(scene.replace(/<(PartImage|Group) .*?>/g, '<$1>')).toBe(
    `<Group><ListConfiguration id="set">${['a', 'b', 'c']
      .map(
        (name, id) => `<ListOption id="${id}"><PartImage><Image resource="${name}_trimmed"/></PartImage></ListOption>`,
      )
      .join('')}</ListConfiguration></Group>`,
  )
  expect(xml).toContain(
    '<UserConfigurations><ListConfiguration id="set" displayName="ith_style_display_name" screenReaderText="ith_style_display_name" defaultValue="0" icon="style_p0"><ListOption id="0" displayName="ith_option_display_name" screenReaderText="ith_option_display_name" icon="style_p0"/>',
  )
  const withoutFirst = { findMissing: async () => [path('a')] }
  expect((await convert([image], { styleGroups, stylePreviews }, withoutFirst)).xml).toContain(
    'defaultValue="1" icon="style_p1"',
  )
  // Without a set, or without pictures of its options, there is nothing to choose from.
  for (const changes of [{}, { styleGroups }]) {
    expect((await convert([image], changes)).scene).toMatch(/^<PartImage [^>]*><Image resource="a"\/><\/PartImage>$/)
  }
})

test('each look of a picture can be tapped, and the shape of a mask has one look', async () => {
  const value = { type: 'system', appId: 'ALARM', customAppId: '', stringResId: '' }
  const action = { enabled: true, actionType: 'openApp', action: { type: 'openApp', display: '', value } }
  const image = addStyles(makePicture(ImageElement, 'a', { action }), 'b')
  const set = { styleGroups: [makeSet('set', 'a')], stylePreviews: { set: ['p0.png', 'p1.png'] } }
  const looks = (await convert([image], set)).scene.match(/<PartImage [^>]*><Launch target="ALARM"\/><Image/g)
  expect(looks).toHaveLength(2)
  const mask = makeGroup('mask', box, [image, makePicture(ImageElement, 'c')], { type: 'mask', clipper: 'a' })
  expect((await convert([mask], set)).scene).toMatch(/^<Group [^>]*><PartImage [^>]*renderMode="MASK">/)
})

test('a picture is made once, and again when its file is gone', async () => {
  const made: string[] = []
  const missing: string[] = []
  const services = createTestServices({
    trim: async source => {
      const destPath = `${made.push(source)}.png`
      return { ...(await trimLeft(source, { w: 1, h: 1 })), destPath }
    },
    findMissing: async paths => paths.filter(file => missing.includes(file)),
  })
  const face = [makePicture(ImageElement, 'a'), makePicture(ImageElement, 'b'), makePicture(ImageElement, 'a')]
  expect((await convert(face, {}, services)).resources.image).toEqual(['1.png', '2.png'])
  missing.push('1.png')
  expect((await convert(face, {}, services)).resources.image).toEqual(['3.png', '2.png'])
  expect(made).toEqual([path('a'), path('b'), path('a')])

  const small = makePicture(ImageElement, 'dot', { image: { adjustmentColor: { ...DefaultAdjustmentColor, h: 20 } } })
  const recoloring = createTestServices({ recolor: async source => `${made.push(source)}.png` })
  expect((await convert([small], {}, recoloring)).resources.image).toEqual(['4.png'])
  expect((await convert([small], {}, recoloring)).resources.image).toEqual(['4.png'])
})

test('the document names no picture that is missing, but the log does', async () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
  const frames = { images: [{ path: path('gone') }, { path: path('frame') }] }
  const makeAction = (...value: object[]) => ({
    enabled: true,
    actionType: 'changeImage',
    action: { type: 'changeImage', value },
  })
  const digits = { size: 9, glyph: { 1: { src: path('gone'), width: 9, height: 9 } } }
  const font = { type: 'bitmap', name: 'Digits', value: 'Digits' }
  const lost: FontInfo = { type: 'custom', name: 'Gone', value: 'file:///face/res/font/gone.ttf' }
  const face = [
    makePicture(ImageElement, 'gone'),
    makePicture(ImageElement, 'gone too', { action: makeAction() }),
    makePicture(ImageElement, 'none', { image: { image: '' }, action: makeAction({ path: path('gone as well') }) }),
    makePicture(AnalogHandElementCustom, 'gone'),
    make('clock', AnalogClockElement, box, { child: [makePicture(AnalogHandElementHour, 'gone')] }),
    makePicture(AnimationElement, 'sequence', { animation: frames, trigger: { thumbnail: { path: path('gone') } } }),
    makePicture(MultimediaElement, 'file', { multimedia: { multimedia: path('gone').replace('png', 'webp') } }),
    makePicture(TextElement, 'text', { textAppearance: { font } }),
    makePicture(TextElement, 'title', { textAppearance: { font: lost } }),
  ]
  const settings = { ...testFace.settings, bitmapFonts: { Digits: digits }, customFonts: [lost] }
  const findMissing: MediaService['findMissing'] = async all => all.filter(file => file.includes('gone'))
  const { xml, resources } = await convert(face, { settings }, { trim: trimLeft, findMissing })
  expect(xml.match(/(?<=resource=")\w+/g)).toEqual(['frame'])
  expect(xml).not.toContain('AnalogClock')
  expect([xml.match(/(?<=<Font family=")\w+/g), resources.font]).toEqual([['SYNC_TO_DEVICE'], []])
  expect(logged).toHaveBeenCalledWith(expect.stringContaining('the picture "gone.png", whose file is missing'))
  logged.mockRestore()
})

test('an address that is no text stops the conversion, which names the layer', async () => {
  const findMissing: MediaService['findMissing'] = async all => all.filter(file => file.includes('gone'))
  const moon = makePicture(ImageElement, 'moon', { image: { image: 5 } })
  await expect(convert([moon], {}, { trim: trimLeft, findMissing })).rejects.toThrow('"moon" can\'t be written')
})

test('a tick becomes a ring as large as the face that it was made for, and a missing one is left out', async () => {
  const index = makePicture(IndexElement, 'tick', { index: { number: 4, rangeStart: 0, rangeEnd: 180 } })
  const older = makePicture(IndexElement, 'old', { index: { number: 1, baseSize: { w: 300, h: 200 } } })
  const drawn: unknown[] = []
  const work: Work = {
    drawRing: async (...ring) => {
      drawn.push(ring)
      return new Uint8Array()
    },
    save: async kind => `${kind}.png`,
  }
  expect((await convert([index, older], {}, work)).resources.image).toEqual(['Index.png'])
  expect(drawn).toEqual([
    [path('tick'), { w: 450, h: 450 }, [0, 45, 90, 135]],
    [path('old'), { w: 300, h: 200 }, [0]],
  ])
  expect((await convert([index], {}, { drawRing: async () => undefined })).scene).toBe('')
})

const turn = (rotation: object, angle = 0) => {
  const values = { rotation: { enabled: true, ...rotation }, rotate: { rotation: angle } }
  return makePicture(AnalogHandElementCustom, 'hand', values)
}
const year = { syncWith: 'DAY_IN_YEAR', startValue: 0, endValue: 360, roundCount: 1, timezone: 'Asia/Seoul' }
const second = { syncWith: 'SEC', movement: 'sweep', startValue: 0, endValue: 60, roundCount: 1, direction: 'CCW' }
test.each([
  [year, 0, '0 + (clamp([DAY_OF_YEAR], 0, 360) - 0) * 1 * (1)', ''],
  [{ ...year, direction: 'CCW', subAngle: 360, endValue: 0 }, 5, '5 + (clamp([DAY_OF_YEAR], 0, 0) - 0) * 0 * (-1)', ''],
  [{ ...year, syncWith: 'MIN' }, 0, '0 + (clamp([MINUTE_SECOND], 0, 360) - 0) * 1 * (1)', ''],
  [{ ...year, syncWith: 'MIN', movement: 'jumpMinute' }, 0, '0 + (clamp([MINUTE], 0, 360) - 0) * 1 * (1)', ''],
  [second, 0, '-[SECOND] * 6', '<Animation duration="1" angleDirection="COUNTER_CLOCKWISE"/>'],
  [
    { ...second, direction: 'CW', sweepFrequency: 'SYNC_TO_DEVICE' },
    30,
    '30 + [SECOND] * 6',
    '<Animation duration="1" angleDirection="CLOCKWISE"/>',
  ],
  [{ ...second, sweepFrequency: '5' }, 30, '30 - ([SECOND] + (floor([MILLISECOND] / (1000 / 5)) / 5)) * 6', ''],
  [
    { ...second, movement: 'tension', tensionFunction: '', tensionDuration: 0 },
    0,
    '0 + (clamp([SECOND], 0, 60) - 0) * 6 * (-1)',
    '<Animation duration="0.1" interpolation="CUBIC_BEZIER" controls="0.67 1 1.0 1.0" angleDirection="COUNTER_CLOCKWISE"/>',
  ],
])('a hand with %j turns from %d by %s', async (rotation, angle, value, animation) => {
  const { scene } = await convert([turn(rotation, angle)])
  expect(scene).toContain(`<Transform target="angle" value="${value}"${animation ? `>${animation}</Transform>` : '/>'}`)
  expect(scene.includes('<Localization timeZone="Asia/Seoul"/>')).toBe(rotation === year || 'timezone' in rotation)
})

test('a hand that a theme colour tints turns about its own pivot, within a group', async () => {
  const hand = { ...turn(year), applyThemeColor: true }
  Object.assign(hand.categories.rotate?.properties.pivot ?? {}, { value: { x: 50, y: 80 } })
  const { scene } = await convert([hand], { themeColors: [['#ff0000ff', '#00ff00ff', '#0000ffff']] })
  expect(scene).toMatch(/^<Group x="100" y="100" [^>]*><PartImage pivotY="0.8" x="0" y="0" /)
})

test('the wearer chooses among sets of hands, of which some have fewer', async () => {
  const hour = addStyles(makePicture(AnalogHandElementHour, 'h'), 'h1', 'h2')
  const minute = addStyles(makePicture(AnalogHandElementMin, 'm'), 'm1')
  const sweep = makePicture(AnalogHandElementSec, 's', { rotation: { movement: 'sweep' } })
  const clock = make('clock', AnalogClockElement, [0, 0, 450, 450], { child: [hour, minute, sweep] })
  // Another element of the set has one look more.
  const stylePreviews = { set: ['p0.png', 'p1.png', 'p2.png', 'p3.png'] }
  const { scene } = await convert([clock], { styleGroups: [makeSet('set', 'h', 'm')], stylePreviews })
  const options = scene.split('<ListOption').slice(1)
  expect(options.map(option => option.match(/(?<=resource=")\w+/g))).toEqual([
    ['h', 'm', 's'],
    ['h1', 'm1', 's'],
    ['h2', 's'],
    ['s'],
  ])
  expect(options[0]).toContain(
    '<SecondHand x="100" y="100" width="200" height="200" resource="s" alpha="255"><Sweep frequency="15"/></SecondHand>',
  )
})

test('a theme colour tints a clock once in each of its looks, and one without pictures is no option', async () => {
  const hour = addStyles(makePicture(AnalogHandElementHour, 'h'), '', 'h2')
  const clock = make('clock', AnalogClockElement, box, { child: [hour], applyThemeColor: true })
  const { scene, xml } = await convert([clock], {
    styleGroups: [makeSet('set', 'h')],
    stylePreviews: { set: ['p0.png', 'p1.png', 'p2.png'] },
    themeColors: [['#808080ff', '#00ff00ff', '#0000ffff']],
  })
  expect(xml.split('<Scene')[0]?.match(/icon="style_p\d"\/>/g)).toEqual(['icon="style_p0"/>', 'icon="style_p2"/>'])
  expect(scene.match(/ListOption id="\d|tintColor="[^"]+/g)).toEqual([
    'ListOption id="0',
    'tintColor="#ff808080',
    'ListOption id="2',
    'tintColor="#ff808080',
  ])
})

test('a hand of a clock has its own colour in that of the theme', async () => {
  const red = { color: { color: { r: 255, g: 0, b: 0, a: 255 } } }
  const hour = { ...makePicture(AnalogHandElementHour, 'h', red), applyThemeColor: true }
  const clock = make('clock', AnalogClockElement, [0, 0, 450, 450], { child: [hour] })
  const { scene } = await convert([clock], { themeColors: [['#808080ff', '#00ff00ff', '#0000ffff']] })
  expect(scene.match(/(?<=tintColor=")#\w+/g)).toEqual(['#ff808080', '#ffff0000'])
})

test('pictures that an import could not find are left out of sequences and taps', async () => {
  const makeSequence = (...paths: string[]) =>
    makePicture(AnimationElement, 'seq', { animation: { images: paths.map(path => ({ path })) } })
  const value = ['', path('b')].map(path => ({ path }))
  const makeAction = (type: string) => ({ action: { enabled: true, actionType: type, action: { type, value } } })
  const tapped = makePicture(ImageElement, 'a', makeAction('changeImage'))
  const multimedia = { multimedia: 'file:///face/res/raw/steam.webp' }
  const file = makePicture(MultimediaElement, 'file', { multimedia, ...makeAction('changeMultimedia') })
  const { scene } = await convert([makeSequence('', path('c')), makeSequence(''), tapped, file])
  expect(scene.match(/(?<=resource=")\w*/g)).toEqual(['c', 'a', 'b', 'steam', 'b'])
  expect(scene.match(/<SequenceImages/g)).toHaveLength(1)
})

test('a sequence repeats its frames, and an animated file has a thumbnail', async () => {
  const images = [{ path: path('a'), frameCount: 3 }, { path: path('b') }]
  const trigger = { play: 'visible', delay: 2, repeatDelay: true, rewind: false, hideAfterPlay: true }
  const sequence = makePicture(AnimationElement, 'seq', { animation: { images, loopCount: 2 }, trigger })
  const { scene } = await convert([sequence])
  expect(scene.match(/(?<=resource=")\w+/g)).toEqual(['a', 'a', 'a', 'b'])
  expect(scene).toContain(
    '<AnimationController play="ON_VISIBLE" repeat="TRUE" delayRepeat="2" resumePlayBack="TRUE" beforePlaying="FIRST_FRAME" afterPlaying="HIDE" delayPlay="2"/>',
  )

  const file = makePicture(MultimediaElement, 'steam', {
    multimedia: { multimedia: 'file:///face/res/raw/steam.webp' },
  })
  const work = { createThumbnail: async () => '/face/res/drawable-nodpi/steam.png' }
  const written = await convert([file], {}, work)
  expect(written.scene).toContain('<AnimatedImage resource="steam" format="WEBP" thumbnail="steam"/>')
  expect(written).toMatchObject({
    useWebp: true,
    resources: { image: [], raw: ['steam.webp'], thumbnail: ['steam.png'] },
  })
  expect((await convert([file], {}, { createThumbnail: async () => undefined })).scene).toContain('format="WEBP"/>')
})
