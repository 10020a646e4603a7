import { expect, test } from 'vitest'
import type { Element } from '../../../share/types/element'
import { turnBy } from '../geometry/elementPlacement'
import { getLeastFactor, isReducibleElement } from '../geometry/shrinkLimits'
import { GroupElement, ImageElement, MaskElement, TextElement } from '../templates/elementTemplates'
import { createNewElement } from '../templates/newElement'
import { make } from '../testScene'
import { getAccumulatedRotation, shouldPropertyDisabled } from './elementRules'
import { shouldHide, shouldLock, showElements, toggleVisibilityElements } from './layerStates'
import { newScene } from './sceneTree'
import { disableChildAction, findChildActionEnabledRecursive, findParentActionEnabledRecursive } from './tapActionRules'

const makeScene = (...child: Element[]) => ({ ...newScene(), child })

test('what lies in a hidden or locked container is hidden or locked too', () => {
  const image = make('image', ImageElement)
  const group = make('group', GroupElement, undefined, { visibleOnAOD: false, lock: true, child: [image] })
  const scene = makeScene(group, make('free', ImageElement))
  expect([shouldHide(scene, image), shouldHide(scene, image, true), shouldLock(scene, image)]).toEqual([
    false,
    true,
    true,
  ])
  scene.lock = true
  expect(shouldLock(scene, make('free', ImageElement))).toBe(false)
  turnBy(group, 20)
  turnBy(image, 10)
  expect(getAccumulatedRotation(scene, image)).toBe(30)
})

test('an edge complication keeps its place, and its bound stays visible', () => {
  const [bound, text] = [
    make('bound', ImageElement, undefined, { complicationField: 'clipper' }),
    make('text', TextElement, undefined, { complicationField: 'shortText' }),
  ]
  const slot = make('slot', MaskElement, undefined, {
    complicationSlotType: 'edge',
    complicationSlotPosition: 'left',
    child: [bound, text],
  })
  const scene = makeScene(slot, make('image', ImageElement))
  const isFrozen = (boundOnly: boolean) =>
    [slot, bound, text, scene.child[1] as Element].map(element => shouldPropertyDisabled(scene, element, boundOnly))
  expect(isFrozen(false)).toEqual([true, true, true, false])
  expect(isFrozen(true)).toEqual([true, true, false, false])
  showElements(scene, ['bound', 'text'], false, false)
  expect([bound.visible, text.visible]).toEqual([true, false])
  toggleVisibilityElements(scene, ['bound'], false)
  expect(bound.visible).toBe(false)
})

test('a curved text shrinks until its letters fill half of the ellipse', () => {
  const text = createNewElement(TextElement)
  const { curvedText, textAppearance } = text.categories
  Object.assign(textAppearance?.properties.font.value ?? {}, { height: 20 })
  const canShrink = (link: boolean) => {
    Object.assign(curvedText?.properties ?? {}, {
      enabled: { value: true },
      width: { value: 50 },
      height: { value: 30 },
      link: { value: link },
    })
    return [isReducibleElement(text, true), isReducibleElement(text, false)]
  }
  expect(isReducibleElement(text, true)).toBe(true)
  expect(canShrink(true)).toEqual([false, false])
  expect(canShrink(false)).toEqual([true, false])
  Object.assign(curvedText?.properties ?? {}, { width: { value: 0 } })
  expect(getLeastFactor(text, true)).toBe(1)
})

test('plain groups hand a tap on to what lies in them', () => {
  const image = make('image', ImageElement)
  const scene = makeScene(
    make('outer', GroupElement, undefined, { child: [make('inner', GroupElement, undefined, { child: [image] })] }),
  )
  const [outer] = scene.child as [Element]
  for (const element of [outer, image]) {
    Object.assign(element.categories.action?.properties.enabled ?? {}, { value: true })
  }
  const findActions = () => [findParentActionEnabledRecursive(scene, image), findChildActionEnabledRecursive(outer)]
  expect(findActions()).toEqual([true, true])
  disableChildAction(outer)
  expect(findActions()).toEqual([true, false])
})
