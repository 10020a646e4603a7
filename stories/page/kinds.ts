import type { Element } from '../../share/types/element'
import { setColorType } from '../../ui/model/colors/gradientEdits'
import {
  createDrawElement,
  createNewAnalogHandsElement,
  createNewImageElement,
  createNewIndexElement,
} from '../../ui/model/creation/elementMakers'
import { setPosition, setSize } from '../../ui/model/geometry/elementPlacement'
import type { AppStore } from '../../ui/store/rootReducer'
import { addNewElement } from '../../ui/store/watchface/newLayers'

const samples = import.meta.glob<string>('../../resources/sample/**/*.{png,webp}', {
  query: '?url',
  import: 'default',
  eager: true,
})
type Box = [x: number, y: number, width: number, height: number]

/** An element of every kind, each in a place of its own. */
export function drawKinds({ dispatch }: AppStore): void {
  const add = (element: Element, [x, y, width, height]: Box, edit?: (element: Element) => void) => {
    setPosition(element, { x, y })
    setSize(element, width, height)
    edit?.(element)
    dispatch(addNewElement({ element }))
  }
  add(createNewImageElement(sample('image/background_pond')), [125, 0, 200, 90])
  add(createNewIndexElement(sample('index/hour_lotus')), [0, 0, 450, 450], tint)
  add(createNewAnalogHandsElement({ ...sample('watch hand/hour_koi'), type: 'analogHandHour' }), [181, 97, 88, 256])
  add(createNewAnalogHandsElement({ ...sample('watch hand/sec_koi'), type: 'analogHandSec' }), [177, 21, 96, 408])
  add(createDrawElement('Ellipse'), [60, 120, 80, 60], gradient('radial'))
  add(createDrawElement('Rectangle'), [60, 200, 80, 60], gradient('linear'))
  add(createDrawElement('RoundRect'), [60, 280, 80, 60], gradient('sweep'))
}

const tint = ({ categories }: Element) =>
  categories.color && Object.assign(categories.color.properties.color, { value: { r: 255, g: 120, b: 60, a: 255 } })
const gradient = (kind: 'linear' | 'radial' | 'sweep') => (element: Element) => setColorType(element, 'color', kind)

function sample(name: string) {
  const path = new URL(samples[`../../resources/sample/${name}.png`] ?? '', location.href).href
  return { path, fileName: `${name}.png`, size: { w: 450, h: 450 }, isAod: false, layerNaming: 'File' as const }
}
