/*
 * Sends small faces written as XML through the whole import and checks the elements that come out.
 * `readFace` wraps the tags and gives every listed image an address, `readElement` takes the first
 * element of the result, and `getValues` flattens its properties into keys that a table can
 * compare. The tables cover texts, expressions, attributes, conditions and taps one tag at a time,
 * while the other tests look at what spans several tags: offsets, visibility, shared fonts and the
 * log. Expected lengths are the file's numbers times 1.25, since a face of 360 becomes one of 450.
 */
import { DOMParser } from '@xmldom/xmldom'
import { beforeAll, expect, test, vi } from 'vitest'
import type { Element } from '../../../share/types/element'
import type { Property } from '../../../share/types/property'
import { getTextFont } from '../../model/elements/elementAccessors'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { getChildrenElements } from '../../model/tree/sceneLookup'
import { listQVNImages, makeQVNSceneData } from './legacyFace'
import { convertText, tagExpressionTextConverter } from './legacyTexts'

// No file of the earlier designer was at hand: what these faces hold is what its format is known to have.

beforeAll(() => {
  // Node has no global DOMParser, so the one of xmldom stands in. Doing this before the first test
  // is early enough, because the tables below hold plain strings and parse nothing while they are
  // collected.
  vi.stubGlobal('DOMParser', DOMParser)
})

/** Takes the name of each image for its address. */
function readFace(tags: string, fontsInUse = {}) {
  const xml = `<watchface>${tags}</watchface>`
  // The import looks addresses up by the names that `listQVNImages` gives, so this map covers each
  // image of the face, and an expected address shows how its name was normalised.
  const images = Object.fromEntries(listQVNImages(xml).map(name => [name, `file://${name}`]))
  // The part before the first dot names the group, so this file name gives "Morning".
  return makeQVNSceneData(xml, 'Morning.Face.qvn', images, fontsInUse)
}

const readElement = (tag: string) => readFace(tag).group.child[0] as Element

/** Values and expressions of all properties, without the records around them. */
function getValues({ categories }: Element): Record<string, unknown> {
  // Keys are built from the category's type and the property's name, such as 'rotate.rotation'. An
  // expression gets a key of its own with "!" at the end, and just where there is one, so a row
  // can check the plain value and the expression apart.
  const properties = Object.values(categories).flatMap(category =>
    Object.entries(category?.properties ?? {}).flatMap(([name, property]) => {
      const { value, expression } = property as Property
      const key = `${category?.type}.${name}`
      return [[key, value], ...(expression === undefined ? [] : [[`${key}!`, expression]])]
    }),
  )
  return Object.fromEntries(properties)
}

// The same letters mean different things by tag: "EEE" is a pattern in a digital clock and plain
// words in a text. "HH:mm" passes through unchanged, and "constructor" guards against a lookup
// that finds inherited members.
test.each([
  ['text', 'EEE', 'EEE'],
  ['digitalclock', 'EEE', '[DAY_WEEK_S]'],
  ['digitalclock', 'h : mm a', '[HOUR_1_12] : [MIN_Z] [AMPM]'],
  ['digitalclock', 'HH:mm', 'HH:mm'],
  ['digitalclock', 'constructor', 'constructor'],
])('a %s that says "%s" shows "%s"', (tag, text, shown) => {
  expect(convertText(tag, text)).toBe(shown)
})

// Known names are replaced wherever they stand and the arithmetic around them is kept. [kcal] and
// [cal] turn into 0, names that are not in the table stay as written, and a missing expression
// gives an empty text.
test.each([
  ['[H]*30+[m]/2', '[HOUR_0_23]*30+[MIN]/2'],
  ['[M]>[kcal]+[cal]', '[MON]>0+0'],
  ['[xy] [constructor] [MIN]', '[xy] [constructor] [MIN]'],
  [undefined, ''],
])('the expression %s becomes %s', (text, converted) => {
  expect(tagExpressionTextConverter(text)).toBe(converted)
})

// Some expected numbers need working out. A pivot of 20 on a width of 80 is 25 per cent. The
// minute hand turns 540 degrees, which is one round and 180 more, and its end value 90 lies
// outside the source's range, so 60 stays. For the year hand, month 3 is day 3 * 365 / 12 = 91.25,
// rounded to 91, and 90 down to 0 degrees runs counterclockwise. The battery hand covers 360
// degrees for 100 per cent, hence 3.6. The animation lists its images in reverse order of the
// file.
test.each<[string, string, object]>([
  [
    'text',
    '<text id="Steps" x="80" y="40" width="100" height="20" size="30" alignment="131072" style="13" case_type="UPPER CASE" r="1" g="2" b="3" a="expr_[ba]" expr_x="[m]" text="88" source="pedometer.step" angle="10"/>',
    {
      'placement.position': { x: 100, y: 50 },
      'placement.position!': { x: '[MIN]' },
      'dimension.width': 125,
      'dimension.height': 25,
      'rotate.rotation': 10,
      'color.color': { r: 1, g: 2, b: 3, a: 0 },
      'color.color!': '[BATT_PER]',
      'text.text': '[SC]',
      'text.text!': [expect.objectContaining({ value: '[SC]' })],
      'textAppearance.textSize': 30,
      'textAppearance.textAlign': 'end',
      'textAppearance.letterCase': 'uppercase',
      'textAppearance.style': { bold: true, italic: false, underline: true, strikeThrough: false },
    },
  ],
  ['text', '<text source="battery.percent" text="88"/>', { 'text.text': '[BATT_PER]' }],
  [
    'digitalClock',
    '<digitalclock text="H" default_locale="ko_KR" locale="en_US;xx;fr_FR" timezone="Asia/Seoul" bitmap_font="false"/>',
    {
      'text.text': '[HOUR_0_23]',
      'digitalClockType.language': ['ko_KR', 'en_US', 'fr_FR'],
      'digitalClockType.timezone': 'Asia/Seoul',
    },
  ],
  [
    'image',
    '<image name="watch/hands\\a.png" width="80" height="40" pivot_x="20" pivot_y="40" h="10" s="-5" b="7" r="9" size="12" angle="expr_[s]*6" fixed_ratio="true"/>',
    {
      'image.image': 'file://watch_hands_a.png',
      'image.adjustmentColor': { h: 10, s: -5, l: 7, a: 100 },
      'color.color': { r: 9, g: 255, b: 255, a: 255 },
      'dimension.link': true,
      'rotate.pivot': { x: 25, y: 100 },
      'rotate.rotation': 0,
      'rotate.rotation!': '[SEC]*6',
    },
  ],
  [
    'animation',
    '<animation repeat="-1"><image name="a"/><image name="b"/><image name="c"/></animation>',
    { 'animation.images': ['c', 'b', 'a'].map(name => ({ name, path: `file://${name}`, needDelete: false })) },
  ],
  [
    'image',
    '<index id="Dial" number="1" width="360" height="360" x="7" a="100" b="5" name="dial.png"><image/></index>',
    {
      'placement.position': { x: 0, y: 0 },
      'dimension.width': 450,
      'image.image': 'file://dial.png',
      'image.adjustmentColor': { h: 0, s: 0, l: 5, a: 100 },
      'color.color': { r: 255, g: 255, b: 255, a: 100 },
    },
  ],
  [
    'index',
    '<index number="12" merged_x="8" x="40" width="80" start_angle="30" end_angle="90"/>',
    {
      'placement.position': { x: 10, y: 0 },
      'dimension.width': 100,
      'dimension.height': 450,
      'index.number': 12,
      'index.rangeStart': 30,
      'index.rangeEnd': 90,
      'index.baseSize': { w: 450, h: 450 },
    },
  ],
  [
    'analogHandCustom',
    '<hand source="minute" start_angle="0" end_angle="540" start_value="15" end_value="90" timezone="UTC"/>',
    {
      'rotation.syncWith': 'MIN',
      'rotation.movement': 'jumpMinute',
      'rotation.timezone': 'UTC',
      'rotation.roundCount': 1,
      'rotation.subAngle': 180,
      'rotation.startValue': 15,
      'rotation.endValue': 60,
      'rotation.direction': 'CW',
    },
  ],
  [
    'analogHandCustom',
    '<hand source="month0-11.day" start_angle="90" end_angle="0" start_value="3" end_value="12" tension="25" frequency="7"/>',
    {
      'rotation.roundCount': 0,
      'rotation.subAngle': 90,
      'rotation.startValue': 91,
      'rotation.endValue': 365,
      'rotation.direction': 'CCW',
      'rotation.movement': 'tension',
      'rotation.tensionFunction': '0.67, 1.5, 1.0, 1.0',
      'rotation.sweepFrequency': '15',
    },
  ],
  [
    'analogHandCustom',
    '<hand source="battery.percent" start_angle="45" end_angle="405"/>',
    { 'rotation.enabled': false, 'rotate.rotation': 45, 'rotate.rotation!': '([BATT_PER]*3.6)' },
  ],
  [
    'image',
    '<image a="255"><gyroXY startScaleX="-20" startOpacity="-30" endOpacity="10" endRange="45"/></image>',
    {
      'gyro.enabled': true,
      'gyro.xAxis': {
        enabled: true,
        negative: expect.objectContaining({ range: -90, dimensionWidth: 80, dimensionHeight: 100, opacity: 70 }),
        positive: expect.objectContaining({ range: 45, dimensionWidth: 100, opacity: 100 }),
      },
      'gyro.yAxis': expect.objectContaining({ enabled: true }),
    },
  ],
])('a %s from %s', (type, tag, values) => {
  const element = readElement(tag)
  expect(element.type).toBe(type)
  // A row lists just the values it is about: further properties are ignored, also inside nested
  // objects. An array, such as the languages or the images, must match in length and order.
  expect(getValues(element)).toMatchObject(values)
})

// Positions in the file count from the face, those of elements from the group around them. Inner
// is at 60 * 1.25 = 75, less the 50 of Outer, which makes 25; Deep is at 125 - 75 = 50. "Whole
// face" has no x or y, so it starts at 0 and lands at -50 and -10 inside Outer.
test('places count from the group around, and what follows an always-on group is hidden in the normal mode', () => {
  const { group } = readFace(`
    <group id="Outer" x="40" y="8"><group id="Inner" x="60" y="8"><image id="Deep" x="100" y="0"/></group>
      <index id="Whole face" number="1" width="360" height="360"/></group>
    <root id="Around"><group type="ambient" id="Always on"><text id="Slow" x="8" y="8"/></group></root>
    <image id="After"/><image id="Shown all the same" visible="true"/>`)
  // The group made for the face starts at the origin in full size, so its direct children need no
  // offset.
  expect([group.name, getPlacement(group)]).toMatchObject(['Morning', { position: { x: 0, y: 0 }, width: 450 }])
  const elements = getChildrenElements(group)
  // The elements come with each group before its children, in the order of the file. The slice
  // stops before the last two images, which are there for the visibility check.
  expect(elements.slice(0, 7).map(element => getPlacement(element).position)).toEqual([
    { x: 50, y: 10 },
    { x: 25, y: 0 },
    { x: 50, y: -10 },
    { x: -50, y: -10 },
    { x: 0, y: 0 },
    { x: 0, y: 0 },
    { x: 10, y: 10 },
  ])
  // From the always-on group onward `visible` is false, also for After, which stands outside that
  // group. An explicit visible="true" still wins, because attributes are written onto the finished
  // element.
  expect(elements.map(({ name, visible, visibleOnAOD }) => [name, visible, visibleOnAOD])).toEqual([
    ['Outer', true, false],
    ['Inner', true, false],
    ['Deep', true, true],
    ['Whole face', true, true],
    ['Around', true, true],
    ['Always on', false, true],
    ['Slow', false, true],
    ['After', false, true],
    ['Shown all the same', true, true],
  ])
})

// Timeline edges count 15 steps to the second, so 648000 becomes 43200 and 150 becomes 10. The
// bars are expected in order of time although the file gives the later one first. The hour rows
// use their edges as flags. The last row has an unknown source and must leave the full day of a
// new element in place.
test.each([
  [
    '<condition source="timeline"><section start="648000" end="1296000"/><section start="0" end="150"/></condition>',
    {
      activatedCondition: 'Time',
      timeItems: [
        { start: 0, end: 10 },
        { start: 43200, end: 86400 },
      ],
    },
  ],
  [
    '<condition source="battery"><section start="5" end="20"/></condition>',
    { activatedCondition: 'Battery', timeItems: [], batteryItems: [{ start: 5, end: 20 }] },
  ],
  [
    '<condition source="workout"><section end="50"/><other/></condition>',
    { activatedCondition: 'Steps', timeItems: [], stepsItems: [{ start: 0, end: 50 }] },
  ],
  ['<condition source="hour12h24h"><section start="0" end="0"/></condition>', { hourItem: { hourMode: '12h' } }],
  ['<condition source="hour12h24h"><section start="0" end="1"/></condition>', { hourItem: { hourMode: 'all' } }],
  ['<condition source="hour12h24h"><section start="1" end="1"/></condition>', { hourItem: { hourMode: '24h' } }],
  ['<condition source="weather"><section/></condition>', { activatedCondition: 'Time', timeItems: [{ end: 86400 }] }],
])('%s', (condition, line) => {
  // A condition has no element of its own, so each one is put inside a text, whose line it
  // changes.
  expect(readElement(`<text>${condition}</text>`).conditionalLine).toMatchObject(line)
})

// The action type decides whether a tap does anything: a preset without one leaves it at 'none',
// as does an unknown type. In the second row the type comes from the first tag and the app from
// the second. An image set may stand beside the action or inside it, and its file names lose the
// spaces around them and get "_" for "/".
test.each([
  ['<open-app action_type="open-app" app_id="heartrate" tap="tap"/>', 'openApp', { appId: 'SETTINGS' }],
  [
    '<open-app app_id="battery" action_type="open-app"/><open-app preset="com.velquor.wakeup"/>',
    'openApp',
    { appId: 'ALARM' },
  ],
  ['<open-app action_type="open-app" app_id="pedometer"/>', 'openApp', { appId: 'BATTERY_STATUS' }],
  [
    '<image-set><image> a/1.png </image><image>b</image></image-set><open-app action_type="image-set"/>',
    'changeImage',
    [{ path: 'file://a_1.png' }, { path: 'file://b' }],
  ],
  [
    '<open-app action_type="image-set"><image-set><image>a</image><text/></image-set></open-app>',
    'changeImage',
    [{ path: 'file://a' }],
  ],
  ['<open-app preset="com.velquor.wakeup"/>', 'none', 'none'],
  ['<open-app action_type="dance"/>', 'none', 'none'],
])('a tap of %s', (tags, type, value) => {
  const { actionType, action } = readElement(`<image>${tags}</image>`).categories.action?.properties ?? {}
  // The type is stored twice, in `actionType` and inside the value of `action`, and both must
  // agree.
  expect([actionType?.value, action?.value]).toMatchObject([type, { type, value }])
})

test('a bitmap font keeps to its texts, and clear of the fonts in use', () => {
  const characters =
    '<character name="1" filepath="1.png" width="20" height="30"/><character name="2" filepath="2.png" height="40"/>'
  // The last character has no name and must be skipped without stopping the ones before it.
  const text = `<text bitmap_font="true" bitmap_font_name="Digits"><open-app/><bitmap_font>${characters}<character filepath="0"/></bitmap_font></text>`
  // The same text twice shows that both share one font. "Digits" and "Digits 2" are taken by the
  // open document, so the import has to go on to "Digits 3".
  const { group, bitmapFonts } = readFace(text + text, {
    Digits: { size: 1, glyph: {} },
    'Digits 2': { size: 2, glyph: {} },
  })
  // The size is the height of the last named character, scaled: 40 * 1.25 = 50. Glyphs keep the
  // unscaled numbers of the file, and a missing width is 0.
  expect(bitmapFonts).toEqual({
    'Digits 3': {
      size: 50,
      glyph: {
        1: { src: 'file://Digits_1.png', width: 20, height: 30 },
        2: { src: 'file://Digits_2.png', width: 0, height: 40 },
      },
    },
  })
  // Both texts must point to the new name and not to the one in the file, which would show them in
  // a font of the open document.
  expect(group.child.map(text => getTextFont(text))).toEqual(
    Array(2).fill({ type: 'bitmap', name: 'Digits 3', value: 'Digits 3' }),
  )
})

test('what nobody knows is skipped and named in the log, and no value of it gets into the document', () => {
  // The spy keeps the output quiet and records each call for the comparison below.
  const info = vi.spyOn(console, 'info').mockImplementation(() => {})
  const { group } = readFace(`
    <sparkle><image/></sparkle>
    <hand source="tide"><image/></hand>
    <image x="left" width="" size="12" pivot_x="10" height="0" constructor="1"><text/></image>
    <hand source="second"><open-app app_id="battery"/></hand>
    <text h="5"/>`)
  // An unknown tag and a hand with an unknown source are dropped together with their children, and
  // the tags after them are still read.
  expect(group.child.map(({ type }) => type)).toEqual(['image', 'analogHandCustom', 'text'])
  // JSON writes NaN and Infinity as null, so this catches a number parsed from "left" as well as a
  // pivot divided by a height of 0.
  expect(JSON.stringify(group)).not.toContain('null')
  // Some messages pass their value as a separate argument; joining makes one line of both kinds.
  const lines = info.mock.calls.map(values => values.join(' '))
  // Other lines may appear between these, and their order does not matter.
  expect(lines).toEqual(
    expect.arrayContaining([
      'Tag is not implemented : sparkle',
      'Please check. The attributeValue is not supported: tide',
      'Attribute is not implemented - attr:x value:left',
      'Please check attributeName',
      'Attribute is not implemented - attr:size value:12',
      'Attribute is not implemented - attr:constructor value:1',
      'Attribute is not implemented - attr:h value:5',
      'Not support action: open-app',
    ]),
  )
  // Gives the console its own function back, so that later tests log as usual.
  info.mockRestore()
})

/**
 * Well-formed XML that is nested 5000 groups deep, so it is refused for its depth and not for its
 * syntax.
 */
const DEEP = `<watchface>${'<group>'.repeat(5000)}${'</group>'.repeat(5000)}</watchface>`
test.each(['', 'no xml', '<watchface><text/>', '<face/>', DEEP])('%.20s is refused', xml => {
  // Any error will do: what counts is that the call throws instead of returning an empty or
  // partial face.
  expect(() => makeQVNSceneData(xml, 'Face.qvn', {})).toThrow()
})
