import type { ComplicationSlotType } from '../../share/types/element'
import {
  createComplicationSlotElement,
  createComplicationSlotGroupElement,
} from '../../ui/model/complications/complicationSlots'
import { setPosition } from '../../ui/model/geometry/elementPlacement'
import { DefaultBitmapFont, DefaultFont } from '../../ui/model/templates/properties'
import type { AppStore } from '../../ui/store/rootReducer'
import { addNewElement } from '../../ui/store/watchface/newLayers'
import { setCurrentElementsProperty } from '../../ui/store/watchface/properties'

const SHAPES: readonly Exclude<ComplicationSlotType, 'edge'>[] = ['circle', 'line', 'smallBox', 'largeBox']

/** A slot of each shape that the wearer may change, one that is fixed, and all places on the rim. */
export function drawSlots({ dispatch }: AppStore): void {
  const fonts = { ttf: DefaultFont, bitmap: DefaultBitmapFont }
  for (const [index, shape] of [...SHAPES, 'circle' as const].entries()) {
    const slot = createComplicationSlotElement(shape, fonts)
    setPosition(slot, { x: index % 2 ? 225 : 110, y: 60 + Math.floor(index / 2) * 110 })
    dispatch(addNewElement({ element: slot }))
  }
  dispatch(setCurrentElementsProperty({ category: 'complicationSlotPreview', propName: 'isFixed', propValue: true }))
  for (const group of ['edgeDuo', 'edgeQuadrant'] as const) {
    dispatch(addNewElement({ element: createComplicationSlotGroupElement(group, fonts) }))
  }
}
