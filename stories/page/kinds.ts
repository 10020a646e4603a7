import type { Element } from '../../share/types/element'
import { setColorType } from '../../ui/model/colors/gradientEdits'
import {
  createComplicationSlotElement,
  createComplicationSlotGroupElement,
} from '../../ui/model/complications/complicationSlots'
import {
  createDrawElement,
  createNewAnalogHandsElement,
  createNewAnimationElement,
  createNewImageElement,
  createNewIndexElement,
  createNewMultimediaElement,
  createNewProgressBarElement,
} from '../../ui/model/creation/elementMakers'
import { createNewDigitalClockElement, createNewTextElement } from '../../ui/model/creation/textMakers'
import { setPosition, setSize } from '../../ui/model/geometry/elementPlacement'
import { TextElement } from '../../ui/model/templates/elementTemplates'
import { DefaultBitmapFont, DefaultFont } from '../../ui/model/templates/properties'
import { findSystemFont } from '../../ui/model/templates/systemFonts'
import type { AppStore } from '../../ui/store/rootReducer'
import { makeMask } from '../../ui/store/watchface/grouping'
import { addNewElement } from '../../ui/store/watchface/newLayers'
import { changeCurrentElementsDone } from '../../ui/store/watchface/selection'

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
  add(createDrawElement('Arc'), [300, 90, 100, 100], gradient('sweep'))
  add(createNewProgressBarElement('circular'), [330, 190, 100, 100], gradient('sweep'))
  add(createNewProgressBarElement('linear'), [310, 300, 90, 16], gradient('linear'))

  const fonts = { ttf: DefaultFont, bitmap: DefaultBitmapFont }
  add(createNewTextElement(TextElement, fonts), [160, 95, 130, 30])
  add(createNewDigitalClockElement(['hm'], fonts), [150, 330, 150, 50], ({ categories }) => {
    if (categories.textAppearance && categories.digitalClockType?.properties.blinkEffect) {
      categories.textAppearance.properties.textSize.value = 40
      categories.textAppearance.properties.font.value = findSystemFont('Oswald-Medium', 'value') ?? DefaultFont
    }
  })

  const clipper = createDrawElement('Ellipse')
  const masked = createNewImageElement(sample('image/background_dusk'))
  add(clipper, [200, 270, 60, 60])
  add(masked, [170, 250, 120, 120])
  dispatch(changeCurrentElementsDone({ elements: [clipper.id, masked.id] }))
  dispatch(makeMask())

  const slot = createComplicationSlotElement('circle', fonts)
  add(slot, [150, 140, 92, 92], ({ categories }) => {
    if (categories.complicationSlotPreview) {
      categories.complicationSlotPreview.properties.defaultProvider.value = 'HEART_RATE'
    }
  })
  const ripples = Array.from({ length: 15 }, (_, index) =>
    sample(`image_sequence/ripple/ripple_${String(index + 1).padStart(2, '0')}`),
  )
  add(
    createNewAnimationElement(
      ripples.map(({ path, fileName }) => ({ path, name: fileName })),
      false,
      undefined,
      'File',
    ),
    [100, 340, 70, 70],
  )
  const coffee = sample('animated_resource/coffee', 'webp')
  const animated = createNewMultimediaElement(coffee.path, coffee.fileName, 60, 60, false, 'File')
  add(animated, [280, 380, 60, 60])
  dispatch(addNewElement({ element: createComplicationSlotGroupElement('edgeDuo', fonts) }))
}

const tint = ({ categories }: Element) =>
  categories.color && Object.assign(categories.color.properties.color, { value: { r: 255, g: 120, b: 60, a: 255 } })
const gradient = (kind: 'linear' | 'radial' | 'sweep') => (element: Element) => setColorType(element, 'color', kind)

function sample(name: string, extension = 'png') {
  const path = new URL(samples[`../../resources/sample/${name}.${extension}`] ?? '', location.href).href
  return {
    path,
    fileName: `${name}.${extension}`,
    size: { w: 450, h: 450 },
    isAod: false,
    layerNaming: 'File' as const,
  }
}
