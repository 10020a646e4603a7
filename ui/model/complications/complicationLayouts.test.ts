/*
 * Checks finished layouts by writing each part as one line with its field, name, place, size and
 * text size, so that a whole layout compares as a list. The cases cover the influence of the
 * shape, the values that an edge position brings, and parts that no row describes.
 */
import { expect, test } from 'vitest'
import type { ComplicationLayout } from '../../../share/types/element'
import { TextElementWithoutAction } from '../templates/elementTemplates'
import { makeComplicationLayout } from './complicationLayouts'

const describeParts = ({ elements }: ComplicationLayout) =>
  elements.map(({ name, complicationField, categories: { placement, dimension, textAppearance } }) => {
    // The empty object lets a part without a placement print undefined instead of throwing.
    const { x, y } = placement?.properties.position.value ?? {}
    const { width, height } = dimension?.properties ?? {}
    const size = textAppearance ? ` text ${textAppearance.properties.textSize.value}` : ''
    return `${complicationField} "${name}" ${x},${y} ${width?.value}x${height?.value}${size}`
  })

test('the shape of a slot decides the fields, the bar and the places of a layout', () => {
  expect(describeParts(makeComplicationLayout('rangeTextTitle', 'circle'))).toEqual([
    'rangedValue "Progress Bar" 3,3 86x86',
    'shortText "Text" 16,22 60x28 text 16',
    'shortTitle "Title" 19,52 54x18 text 12',
  ])
  expect(describeParts(makeComplicationLayout('rangeTextTitle', 'largeBox'))).toEqual([
    'rangedValue "Progress Bar" 9,62 182x8',
    'longText "Text" 8,36 184x20 text 16',
    'longTitle "Title" 8,9 184x22 text 15',
  ])
})

test('the parts of an edge slot follow the rim from their position', () => {
  // The parts come in the key order of complicationLayoutParts: bar, icon, text.
  const [bar, icon, text] = makeComplicationLayout('rangeIconText', 'edge', 'rightBottom').elements
  expect(bar?.categories.range?.properties.circularRangeStartAngle.value).toBe(107.5)
  expect(icon?.categories.rotate?.properties.pivot.value).toEqual({ x: -603.125, y: 50 })
  expect(text?.categories.curvedText?.properties).toMatchObject({ enabled: { value: true }, width: { value: 450 } })
})

test('a part without values of its own stays as its template is, but for the empty text', () => {
  // Without a position, and with no default one for this layout, no row matches. The empty text
  // still comes in, because it belongs to the fixed categories.
  const [, , text] = makeComplicationLayout('rangeIconTextTitle', 'edge').elements
  expect(text?.categories.placement).toEqual(TextElementWithoutAction.categories.placement)
  expect(text?.categories.text?.properties.text.value).toBe('')
})
