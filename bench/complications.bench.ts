import { createNextState } from '@reduxjs/toolkit'
import type { ComplicationSlot, Scene } from '../share/types/element'
import type { ComplicationType } from '../share/types/propertyValues'
import { deepClone } from '../share/util/objects'
import { createComplicationSlotElement } from '../ui/model/complications/complicationSlots'
import { switchComplicationSlotSelectedType } from '../ui/model/complications/complicationSwitching'
import { updateElementPropertyValue } from '../ui/model/edits/propertyUpdates'
import { setPosition } from '../ui/model/geometry/elementPlacement'
import { addChildElement, newScene } from '../ui/model/scene/sceneTree'
import { ImageElement } from '../ui/model/templates/elementTemplates'
import { createNewElement } from '../ui/model/templates/newElement'
import { DefaultBitmapFont, DefaultFont } from '../ui/model/templates/properties'
import { measure, type Report } from './measure'

const TYPES: readonly ComplicationType[] = ['rangedValue', 'icon', 'smallImage', 'shortText']

export default function benchComplications(report: Report): void {
  const scene = createNextState(makeScene(200), () => {})
  const slot = scene.child.at(-1) as ComplicationSlot
  const place = scene.child.length - 1
  const getType = (step: number) => TYPES[step % TYPES.length] as ComplicationType

  let state = scene
  const bare = measure(1000, step => {
    state = createNextState(state, draft => {
      const live = draft.child[place] as ComplicationSlot
      const info = slot.complicationTypes[getType(step)]
      live.child = [...slot.child.slice(0, 1), ...deepClone(info?.layouts[info.currentLayout]?.elements ?? [])]
    })
  })
  report('a slot beside 200 images gets other children', bare)
  state = scene
  const switched = measure(1000, step => {
    state = createNextState(state, draft => switchComplicationSlotSelectedType(draft, slot.id, getType(step)))
  })
  report('a slot shows another type', switched, 1)

  const scaled = measure(200, step => {
    state = createNextState(state, draft =>
      updateElementPropertyValue(draft, slot.id, 'dimension', 'width', 92 + (step % 100)),
    )
  })
  report('a slot gets wider, with all its layouts', scaled)

  const fonts = { ttf: DefaultFont, bitmap: DefaultBitmapFont }
  report(
    'a slot is created',
    measure(100, () => createComplicationSlotElement('circle', fonts)),
  )
}

function makeScene(count: number): Scene {
  const scene = newScene()
  for (let index = 0; index < count; index++) {
    const image = createNewElement(ImageElement)
    setPosition(image, { x: (index % 20) * 20, y: Math.floor(index / 20) * 20 })
    addChildElement(scene, image)
  }
  addChildElement(scene, createComplicationSlotElement('circle', { ttf: DefaultFont, bitmap: DefaultBitmapFont }))
  return scene
}
