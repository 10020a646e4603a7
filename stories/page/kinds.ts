import { addAnalogClock } from '../../scripts/sampleFaces/analogClock'
import { follow, type Look, set, settle, write } from '../../scripts/sampleFaces/layers'
import { addAnimation, addPictures } from '../../scripts/sampleFaces/pictures'
import type { ColorType } from '../../share/types/color'
import type { DrawType } from '../../share/types/element'
import type { AppStore } from '../../ui/store/rootReducer'
import { getSelectedIds } from '../../ui/store/select/selection'
import { setCurrentElementsColorType } from '../../ui/store/watchface/colors'
import { makeGroup, makeMask } from '../../ui/store/watchface/grouping'
import {
  addColon,
  addComplicationSlot,
  addComplicationSlotGroup,
  addDate,
  addDigitalClock,
  addProgressBar,
  addShape,
  addText,
} from '../../ui/store/watchface/newLayers'
import { changeCurrentElements } from '../../ui/store/watchface/selection'

type Box = [x: number, y: number, width: number, height: number]

/** An element of every kind, each in a place of its own. */
export async function drawKinds(store: AppStore): Promise<void> {
  await addPictures(store, 'image', 'image/background_pond.png')
  place(store, 'Image', [125, 0, 200, 90])
  await addPictures(store, 'index', 'index/hour_lotus.png')
  place(store, 'Index', [0, 0, 450, 450], { color: '#FF783C' })
  await addAnalogClock(store, '#00202A61', [
    { file: 'hour_koi', name: 'Hour', shadowAt: [188, 108], isAlwaysOn: true },
    { file: 'min_koi', name: 'Minute', shadowAt: [196, 44], isAlwaysOn: true },
    { file: 'sec_koi', name: 'Second', shadowAt: [184, 32] },
  ])
  await addPictures(store, 'analogHandCustom', 'watch hand/moon_disc.png')
  follow(store, 'MOON_PO', { roundCount: 0, subAngle: 180 })
  place(store, 'Radial indicator', [250, 150, 50, 50])
  addShapes(store)
  addTexts(store)
  await addContainers(store)
  const ripples = Array.from({ length: 9 }, (_, index) => `image_sequence/ripple/ripple_0${index + 1}.png`)
  await addPictures(store, 'animation', ...ripples)
  place(store, 'Image sequence', [100, 340, 70, 70])
  await addAnimation(store, 'animated_resource/coffee.webp')
  place(store, 'Animated file', [280, 380, 60, 60])
}

function addShapes(store: AppStore): void {
  const { dispatch } = store
  const add = (shape: DrawType, box: Box, colorType: ColorType) => {
    dispatch(addShape({ shape }))
    place(store, shape, box)
    dispatch(setCurrentElementsColorType({ colorType }))
  }
  add('Ellipse', [60, 120, 80, 60], 'radial')
  add('Rectangle', [60, 200, 80, 60], 'linear')
  add('RoundRect', [60, 280, 80, 60], 'sweep')
  add('Arc', [300, 90, 100, 100], 'sweep')
  dispatch(addProgressBar({ type: 'circular' }))
  place(store, 'Circular bar', [330, 190, 100, 100])
  dispatch(setCurrentElementsColorType({ colorType: 'sweep' }))
  dispatch(addProgressBar({ type: 'linear' }))
  place(store, 'Linear bar', [310, 300, 90, 16])
  dispatch(setCurrentElementsColorType({ colorType: 'linear' }))
}

function addTexts(store: AppStore): void {
  const { dispatch } = store
  dispatch(addText())
  place(store, 'Text', [160, 95, 130, 30])
  dispatch(addDate({ type: 'icuDate' }))
  write(store, { size: 20 })
  place(store, 'Date', [160, 60, 130, 30])
  dispatch(addDigitalClock({ digitalClockTypes: ['hm'] }))
  write(store, { font: 'Oswald-Medium', size: 40 })
  place(store, 'Time', [150, 330, 150, 50])
  dispatch(addDigitalClock({ digitalClockTypes: ['mm_10', 'mm_1'] }))
  place(store, 'Digits', [320, 325, 60, 60])
  dispatch(addColon())
  place(store, 'Colon', [300, 325, 20, 60])
}

async function addContainers(store: AppStore): Promise<void> {
  const { dispatch, getState } = store
  const addEllipse = (box: Box) => {
    dispatch(addShape({ shape: 'Ellipse' }))
    place(store, 'Ellipse', box)
    return getSelectedIds(getState())
  }
  const ears = [...addEllipse([190, 395, 20, 40]), ...addEllipse([240, 395, 20, 40])]
  dispatch(changeCurrentElements({ elements: ears }))
  dispatch(makeGroup())
  set(store, 'rotate', { rotation: 20 })
  const clipper = addEllipse([200, 270, 60, 60])
  await addPictures(store, 'image', 'image/background_dusk.png')
  place(store, 'Masked image', [170, 250, 120, 120])
  dispatch(changeCurrentElements({ elements: [...clipper, ...getSelectedIds(getState())] }))
  dispatch(makeMask())
  dispatch(addComplicationSlot({ type: 'circle' }))
  place(store, 'Complication', [150, 140, 92, 92])
  set(store, 'complicationSlotPreview', { defaultProvider: 'HEART_RATE' })
  dispatch(addComplicationSlotGroup({ type: 'edgeDuo' }))
}

const place = (store: AppStore, name: string, [x, y, ...size]: Box, look?: Partial<Look>) =>
  settle(store, { name, at: [x, y], size, isAlwaysOn: true, ...look })
