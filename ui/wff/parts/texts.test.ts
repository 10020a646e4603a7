/*
 * Checks the markup of texts, dates, colons and digital clocks by running whole faces through
 * convertXml and comparing fragments of the result. Elements are made from templates, overlaid by
 * setValues, given their expression and then passed to convert, which cuts out the content of the
 * scene. Clock output goes through shorten first, so that the expected strings show just what
 * differs between the rows.
 */
import { expect, test } from 'vitest'
import type { Element, TimeFormat } from '../../../share/types/element'
import type { BitmapFonts, ProjectSettings } from '../../../share/types/projectDocument'
import { ColorWhite } from '../../../share/util/colors'
import { getTimeExpression } from '../../data/expression/timeExpressions'
import { createNewDigitalClockElement, createNewTextElement } from '../../model/creation/textMakers'
import { handleUpdateExpression, updateTextExpression } from '../../model/elements/expressions'
import { createStyleGroup } from '../../model/styles/styleGroups'
import { ColonElement, DateElement, TextElement } from '../../model/templates/elementTemplates'
import { DefaultBitmapFont, DefaultFont } from '../../model/templates/properties'
import { makeTestScene } from '../../model/testScene'
import { textShadow } from '../../model/texts/textEffects'
import { convertXml, type Face } from '../convertXml'
import { createTestServices, testFace } from '../testContext'

const fonts = { ttf: DefaultFont, bitmap: DefaultBitmapFont }
const bitmap = { type: 'bitmap', value: 'Bitmap font 1', name: 'Bitmap font 1' }

/**
 * Overlays values given as category, then property, then value. The element is changed in place
 * and returned. Its id is fixed to 'text', which the style groups and the expression updates below
 * refer to.
 */
function setValues(element: Element, values: Record<string, object>): Element {
  Object.assign(element, { id: 'text', name: 'text' })
  for (const [category, properties] of Object.entries(values)) {
    for (const [name, value] of Object.entries(properties)) {
      // A category or property that the template lacks is skipped silently, as the value then
      // lands in a throwaway object. A misspelt name therefore leaves the default in place.
      Object.assign(element.categories[category as 'date']?.properties[name as 'timezone'] ?? {}, { value })
    }
  }
  return element
}
const makeText = (text: string, values: Record<string, object> = {}) => {
  // The expression is updated after the values are set, because fillText prefers an active
  // expression to the stored text.
  const element = setValues(createNewTextElement(TextElement, fonts), { text: { text }, ...values })
  updateTextExpression(element, text)
  return element
}

async function convert(children: Element[], bitmapFonts: BitmapFonts = {}, changes: Partial<Face> = {}) {
  const settings = { ...testFace.settings, bitmapFonts } as ProjectSettings
  // The changes are spread last, so a test can replace the scene or the settings as well as add
  // style groups.
  const face = { ...testFace, scene: makeTestScene(children), settings, ...changes }
  const result = await convertXml(createTestServices(), face)
  // The s flag lets the dot run across line breaks. Fonts are declared ahead of the scene, so
  // tests about them must look at xml instead.
  const scene = /<Scene[^>]*>(.*)<\/Scene>/s.exec(result.xml)?.[1] ?? ''
  return { ...result, scene }
}

/**
 * These values are chosen to be altered on the way out: a spacing of 12 is expected as 0.12 and a
 * size of 24.7 as 24. Upper case becomes a tag around the text, whose letters stay as typed.
 */
const appearance = {
  style: { bold: true, italic: true, underline: true, strikeThrough: true },
  effect: textShadow,
  letterCase: 'uppercase',
  letterSpacing: 12,
  textSize: 24.7,
}
// Each row has a font, the markup expected right after the opening Text tag, and the font files to
// be packed. The custom row stops after the size, so it checks just the beginning. The bitmap row
// takes its size of 30 from the font and has neither shadow nor underline.
test.each([
  [
    { type: 'system', value: 'Oswald-Bold', name: 'Oswald-Bold' },
    '<Font family="Oswald-Bold" size="24" letterSpacing="0.12" weight="ULTRA_BOLD" slant="ITALIC" color="#ffffffff"><Shadow color="#ffff0000" offsetX="2" offsetY="2" radius="2"><Underline><Upper>Hi &amp; 5%</Upper></Underline></Shadow></Font>',
    ['Oswald-Bold.ttf'],
  ],
  [
    { type: 'custom', value: 'file:///face/res/font/olz_my font.otf', name: 'My font' },
    '<Font family="olz_my font" size="24"',
    ['olz_my font.otf'],
  ],
  [
    bitmap,
    '<BitmapFont family="Bitmap font 1" size="30" letterSpacing="0.12" color="#ffffffff"><Upper>Hi &amp; 5%</Upper></BitmapFont>',
    [],
  ],
])('a text in %o', async (font, xml, files) => {
  // The ampersand shows that text is escaped, while the per cent sign has to come through
  // unchanged.
  const text = makeText('Hi & 5%', { textAppearance: { ...appearance, font } })
  const { scene, resources } = await convert([text], { 'Bitmap font 1': { size: 30, glyph: {} } })
  expect(scene).toContain(`<Text align="CENTER" ellipsis="FALSE">${xml}`)
  expect(resources.font).toEqual(files)
})

test('a bitmap font is described once, with its longest words first', async () => {
  // Keys that look like whole numbers are listed first and in ascending order, so the glyphs
  // arrive as 1, 2, 10, AM, x. The expected order, with 10 and AM in front, therefore comes from
  // sorting.
  const glyph = Object.fromEntries(
    ['1', '10', '2', 'AM', 'x'].map(name => [name, { src: name === 'x' ? '' : `a/${name}.png`, width: 9, height: 20 }]),
  )
  const makeIn = (value: string) => makeText('1', { textAppearance: { font: { ...bitmap, value } } })
  // Two texts share a font, to show that it is declared once, and the third names a font that the
  // settings don't have, which gets a dummy word.
  const texts = [makeIn('a b'), makeIn('a b'), makeIn('none')]
  const { xml, resources } = await convert(texts, { 'a b': { size: -1, glyph } })
  expect(xml).toContain(
    '<BitmapFonts><BitmapFont name="a b"><Word name="10" resource="10" width="9" height="20"/><Word name="AM" resource="AM" width="9" height="20"/><Character name="1" resource="1" width="9" height="20"/><Character name="2" resource="2" width="9" height="20"/></BitmapFont><BitmapFont name="none"><Word name="__BITMAP_FONT_WORD_DUMMY__" resource="" width="0" height="0"/></BitmapFont></BitmapFonts><Scene',
  )
  // The images follow the order of the declared glyphs, and the second text with the same font
  // adds none.
  expect(resources.image).toEqual(['10.png', 'AM.png', '1.png', '2.png'])
  expect(xml).toContain('<BitmapFont family="a b" size="24"')

  // With applyBitmapFontSize off, the text's own 40 wins over the font's 30.
  const ownSize = { font: bitmap, textSize: 40, applyBitmapFontSize: false }
  const larger = await convert([makeText('1', { textAppearance: ownSize })], { 'Bitmap font 1': { size: 30, glyph } })
  expect(larger.scene).toContain('size="40"')
})

test('a curved text runs along the middle of its letters', async () => {
  // The font height of 30 comes off both sides of the box: 200 becomes 170 and 180.5 becomes
  // 150.5. The centre of 99.6 is rounded to 100, and a full sweep ends at 359.999, so that start
  // and end stay apart.
  const font = { ...DefaultFont, height: 30 }
  const curvedText = {
    enabled: true,
    width: 200,
    height: 180.5,
    centerX: 99.6,
    centerY: 90,
    startAngle: 0,
    sweepAngle: 360,
  }
  const { scene } = await convert([makeText('round', { textAppearance: { font }, curvedText })])
  expect(scene).toContain(
    '<TextCircular align="CENTER" ellipsis="FALSE" width="170" height="150.5" startAngle="0" endAngle="359.999" centerX="100" centerY="90" direction="CLOCKWISE">',
  )
})

test('a date tells that of its place and languages, and a colon stays in the always-on mode', async () => {
  const zone = { timezone: 'Asia/Seoul', language: ['ko_KR', 'en_US'] }
  const date = setValues(createNewTextElement(DateElement, fonts), { date: zone })
  expect((await convert([date])).scene).toContain(
    '<Localization timeZone="Asia/Seoul" calendar="GREGORIAN" locales="ko_KR en_US"/>',
  )
  const makeColon = () => {
    // An alpha of 128 tells the two cases apart: without an expression the variant is expected to
    // be 255, and with one it takes the colour's own 128.
    const color = { r: 255, g: 0, b: 0, a: 128 }
    return setValues(createNewTextElement(ColonElement, fonts), { color: { color } })
  }
  expect((await convert([makeColon()])).scene).toContain('<Variant mode="AMBIENT" target="alpha" value="255"/>')
  // A fresh colon is made because handleUpdateExpression changes the element it is given.
  const colon = makeColon()
  handleUpdateExpression(colon, { id: 'text', category: 'color', propName: 'color', value: '[MSEC] < 500? 0 : -100' })
  expect((await convert([colon])).scene).toContain('<Variant mode="AMBIENT" target="alpha" value="128"/>')
})

const zeros = { hourFormat: '24', leadingZero: true }
const underline = { style: { bold: false, italic: false, underline: true, strikeThrough: false } }
const blink = { digitalClockType: { blinkEffect: true } }
/**
 * In the always-on mode the first hides a part that is normally shown, and the second shows one
 * whose normal alpha is 0.
 */
const off = '<Variant mode="AMBIENT" target="alpha" value="0"/>'
const on = '<Variant mode="AMBIENT" target="alpha" value="255"/>'
const hour = '<Template>%s<Parameter expression="[HOUR_0_23_Z]"/></Template>'
const minute = '<Template>%s<Parameter expression="[MINUTE_Z]"/></Template>'
/**
 * Hour, colon and minute each have a Font, so the colon can get a colour of its own without
 * shifting the digits.
 */
const blinking = (colon: string) => `<Font>${hour}</Font><Font${colon}>:</Font><Font>${minute}</Font>`
// In the rows with seconds, a second text without them takes over in the always-on mode. In the
// blinking row two parts alternate every half second. The colour's alpha of 200 is 78.4314 per
// cent of 255: adding 0 gives 200 after the floor, and adding -100 gives a negative number that is
// clamped to 0. The last two rows check just the beginning of the part.
test.each<[Exclude<TimeFormat, 'custom'>, Record<string, object>, string]>([
  ['hm', {}, '<DigitalClock alpha="255"><TimeText format="hh:mm" alpha="255"><Font/></TimeText></DigitalClock>'],
  [
    'm',
    { digitalClockType: { leadingZero: false } },
    '<DigitalClock alpha="255"><TimeText format="m" alpha="255"><Font/></TimeText></DigitalClock>',
  ],
  [
    'hms',
    { digitalClockType: { timezone: 'Asia/Seoul' } },
    `<DigitalClock alpha="255"><Localization timeZone="Asia/Seoul"/><TimeText format="hh:mm:ss" alpha="255">${off}<Font/></TimeText><TimeText format="hh:mm" alpha="0">${on}<Font/></TimeText></DigitalClock>`,
  ],
  [
    'hms',
    { textAppearance: underline },
    `<Group alpha="255"><PartText alpha="255">${off}<Text><Font><Underline><Template>%s:%s:%s<Parameter expression="[HOUR_0_23_Z]"/><Parameter expression="[MINUTE_Z]"/><Parameter expression="[SECOND_Z]"/></Template></Underline></Font></Text></PartText><PartText alpha="0">${on}<Text><Font><Underline><Template>%s:%s<Parameter expression="[HOUR_0_23_Z]"/><Parameter expression="[MINUTE_Z]"/></Template></Underline></Font></Text></PartText></Group>`,
  ],
  [
    'hm',
    blink,
    `<Group alpha="255"><PartText alpha="0"><Transform target="alpha" value="clamp(floor((78.4314 + ([MILLISECOND]&lt;500?0:-100)) / 100 * 255), 0, 255)"/><Variant mode="AMBIENT" target="alpha" value="200"/><Text>${blinking('')}</Text></PartText><PartText alpha="200"><Transform target="alpha" value="clamp(floor((78.4314 + ([MILLISECOND]&gt;=500?0:-100)) / 100 * 255), 0, 255)"/>${off}<Text>${blinking(' color="#00000000"')}</Text></PartText></Group>`,
  ],
  [
    'hm',
    { textAppearance: underline },
    '<PartText alpha="255"><Localization calendar="GREGORIAN"/><Text><Font><Underline><Template>',
  ],
  ['hh_10', {}, '<PartText alpha="255"><Localization calendar="GREGORIAN"/><Text><Font><Template>%s<Parameter'],
])('a clock with %s and %j', async (format, values, xml) => {
  // digitalClockType comes after the spread values and merges them over the defaults, so a row
  // that sets one property keeps the other ones.
  const clock = setValues(createNewDigitalClockElement([format], fonts), {
    ...values,
    digitalClockType: { ...zeros, ...values.digitalClockType },
    color: { color: { ...ColorWhite, a: 200 } },
  })
  // The expression has leading zeros in all rows. The row that turns them off still expects the
  // format "m", which must therefore come from the property.
  updateTextExpression(clock, getTimeExpression('24', true)[format])
  expect(shorten((await convert([clock])).scene)).toContain(xml)
})

/** The written text without the tags and attributes that every text of a clock has. */
function shorten(xml: string): string {
  // White is removed whatever its alpha, so the colour of 200 disappears, while the fully
  // transparent colour of the hidden colon stays visible to the test.
  const usual =
    / (?:x|y|width|height|name|align|ellipsis|hourFormat|family|size|weight|slant)="[^"]*"| color="#..ffffff"/g
  return xml.replace(usual, '')
}

test('a clock has one look for each of the wearer’s fonts', async () => {
  const styles = ['', 'Rubik-Bold'].map(name => ({ name, path: name, needDelete: false }))
  const clock = setValues(createNewDigitalClockElement(['hm'], fonts), { style: { ttfs: styles } })
  // The group lists the element's id, and its own id 'set' is the key under which the previews are
  // found.
  const styleGroups = [{ ...createStyleGroup(['text'], 1), id: 'set' }]
  const { scene } = await convert([clock], {}, { styleGroups, stylePreviews: { set: ['thin.png', 'bold.png'] } })
  // The two lookbehinds collect option ids and font families in document order, so the list also
  // proves which font belongs to which option.
  expect(scene.match(/(?<=<ListOption id=)"\d"|(?<=family=)"[^"]+"/g)).toEqual([
    '"0"',
    '"SYNC_TO_DEVICE"',
    '"1"',
    '"Rubik-Bold"',
  ])
})

test('the group around the looks of a colon places and tints them, and does so once', async () => {
  const styles = ['', 'Rubik-Bold'].map(name => ({ name, path: name, needDelete: false }))
  const colon = setValues(createNewTextElement(ColonElement, fonts), { style: { ttfs: styles } })
  const themed = { ...colon, applyThemeColor: true }
  // The bound x gives the group a transform that can be searched for; [SEC] is expected to be
  // written as [SECOND].
  handleUpdateExpression(themed, {
    id: 'text',
    category: 'placement',
    propName: 'position',
    detailPropName: 'x',
    value: '[SEC]',
  })
  const { scene } = await convert(
    [themed],
    {},
    {
      styleGroups: [{ ...createStyleGroup(['text'], 1), id: 'set' }],
      stylePreviews: { set: ['thin.png', 'bold.png'] },
      themeColors: [['#808080ff', '#ff0000ff', '#00ff00ff']],
    },
  )
  // Closing tags don't match the separator, so the first piece is all that precedes the first
  // option, and each further piece begins with one look.
  const [group = '', ...looks] = scene.split('<ListOption')
  // The theme colour is stored with its alpha last and written with it first: #808080ff becomes
  // #ff808080.
  expect(group).toMatch(/tintColor="#ff808080".*target="x" value="\d+ \+ \(\[SECOND]\)"/)
  expect(looks).toHaveLength(2)
  // A transform repeated inside a look would move the text a second time, on top of the group's
  // own shift.
  expect(looks.join()).not.toMatch(/tintColor|target="x"/)
})
