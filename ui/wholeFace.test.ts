import { DOMParser, type Element } from '@xmldom/xmldom'
import { expect, test } from 'vitest'
import type { Scene } from '../share/types/element'
import { createComplicationSlotElement } from './model/complications/complicationSlots'
import { createNewDigitalClockElement, createNewTextElement } from './model/creation/textMakers'
import { getAbsolutePoints, getOutBound } from './model/geometry/geometry'
import { createStyleGroup } from './model/styles/styleGroups'
import { TextElement } from './model/templates/elementTemplates'
import { DefaultBitmapFont, DefaultFont } from './model/templates/properties'
import { getChildrenElements } from './model/tree/sceneLookup'
import { dispatchUndoable, dispatchUndoableEnd, dispatchUndoableStart } from './store/dispatchUndoable'
import { redo, undo } from './store/history'
import { describeTree, getFace, getFaceScene, makeStore, openTestFace } from './store/testStore'
import { loadScene } from './store/watchface/document'
import { setMultipleTransformProperty } from './store/watchface/geometry'
import { makeGroup, makeMask } from './store/watchface/grouping'
import { importImageDone, importMultipleImageDone } from './store/watchface/imageImports'
import { addNewElement, addShape } from './store/watchface/newLayers'
import { setSelectedElementAllDone } from './store/watchface/selection'
import { convertXml } from './wff/convertXml'
import { createTestServices, testFace } from './wff/testContext'

const fonts = { ttf: DefaultFont, bitmap: DefaultBitmapFont }

test('a face that was designed, saved and opened again is written as it was drawn', async () => {
  const store = openTestFace([])
  const run = (action: Parameters<typeof dispatchUndoable>[1]) => dispatchUndoable(store.dispatch, action)
  const getSelected = () => getFace(store).selectedElements[0] as string
  const addPlaced = (shape: 'Ellipse' | 'Rectangle' | 'RoundRect', x: number, y: number) => {
    run(addShape({ shape }))
    run(setMultipleTransformProperty([{ id: getSelected(), rect: { x, y, width: 100, height: 60 } }]))
    return getSelected()
  }

  const picture = { fileName: 'Dial.png', resourcePath: 'file:///dial.png', layerNaming: 'File' } as const
  const param = { type: 'add', value: { category: 'image', property: 'image', imageType: 'image' } } as const
  run(importImageDone({ ...picture, param, image: { naturalWidth: 450, naturalHeight: 450 } }))
  const dial = getSelected()
  const style = { id: dial, category: 'style', property: 'images', styleName: 'Style 2' } as const
  const night = { name: 'Night.png', path: 'file:///night.png', param: { type: 'style', value: style } } as const
  run(importMultipleImageDone({ imageFiles: [night], layerNaming: 'File' }))
  const hands = (['analogHandHour', 'analogHandMin'] as const).map(imageType => ({
    name: `${imageType}.png`,
    path: `file:///${imageType}.png`,
    param: { type: 'add', value: { category: 'image', property: 'image', imageType } } as const,
    image: { naturalWidth: 20, naturalHeight: 200 },
  }))
  run(importMultipleImageDone({ imageFiles: hands, layerNaming: 'File' }))
  run(addNewElement({ element: createNewTextElement(TextElement, fonts) }))
  run(addNewElement({ element: createNewDigitalClockElement(['hh_10', 'hh_1'], fonts) }))
  run(addNewElement({ element: createComplicationSlotElement('circle', fonts), autoPlacement: true }))
  const masked = [addPlaced('Ellipse', 40, 50), addPlaced('Rectangle', 60, 70)]
  run(setSelectedElementAllDone({ elements: masked }))
  run(makeMask())
  run(setSelectedElementAllDone({ elements: [getSelected(), addPlaced('RoundRect', 200, 300)] }))
  run(makeGroup())

  const group = getSelected()
  const before = getFaceScene(store)
  dispatchUndoableStart(store.dispatch)
  for (let step = 1; step <= 10; step++) {
    const rect = { x: 40 + step, y: 50 + 2 * step, width: 260, height: 310 }
    store.dispatch(setMultipleTransformProperty([{ id: group, rect }]))
  }
  dispatchUndoableEnd(store.dispatch)
  const after = getFaceScene(store)
  store.dispatch(undo())
  expect(getFaceScene(store)).toBe(before)
  store.dispatch(redo())
  expect(getFaceScene(store)).toBe(after)

  const opened = makeStore()
  opened.dispatch(loadScene([JSON.parse(JSON.stringify(after))]))
  expect(getFaceScene(opened)).toEqual(after)
  expect(describeTree(after)).toBe(
    'Dial AnalogClock 1(analogHandMin analogHandHour) Text Variable(H10 H) Circle Complication(Slot bound Icon Text Title) ' +
      'Group 1(Mask 1(Ellipse 1 Rectangle 1) RoundRectangle 1)',
  )

  const set = createStyleGroup([dial], 1)
  const { xml } = await convertXml(createTestServices(), {
    ...testFace,
    scene: getFaceScene(opened),
    styleGroups: [set],
    stylePreviews: { [set.id]: ['dial.png', 'night.png'] },
  })
  expect(readShapes(xml)).toMatchObject(listShapes(after))
  const drawn = xml.slice(xml.indexOf('<Scene'))
  const parts = drawn.match(/(?<=resource=")\w+|(?<=<)(?:AnalogClock|ListOption|PartText|ComplicationSlot)\b/g)
  expect(parts?.slice(0, 11).join(' ')).toBe(
    'ListOption dial ListOption night AnalogClock analogHandMin analogHandHour PartText PartText PartText ComplicationSlot',
  )
})

/** The place of each shape on the drawn face, by its name in the document. */
function readShapes(xml: string): Record<string, number[]> {
  const root = new DOMParser().parseFromString(xml, 'text/xml')
  const read = (node: Element, name: string) => Number(node.getAttribute(name))
  const sum = (node: Element | null, name: string): number =>
    node?.tagName === 'Scene' || !node ? 0 : read(node, name) + sum(node.parentNode as Element | null, name)
  return Object.fromEntries(
    Array.from(root.getElementsByTagName('PartDraw'), part => [
      part.getAttribute('name'),
      [sum(part, 'x'), sum(part, 'y'), read(part, 'width'), read(part, 'height')],
    ]),
  )
}

function listShapes(scene: Scene): Record<string, number[]> {
  const shapes = getChildrenElements(scene).filter(({ drawType, complicationField }) => drawType && !complicationField)
  return Object.fromEntries(
    shapes.map(shape => {
      const { minX, minY, w, h } = getOutBound(getAbsolutePoints(shape))
      return [`${shape.name.replace(' ', '')}_${shape.id.slice(0, 4)}`, [minX, minY, w, h]]
    }),
  )
}
