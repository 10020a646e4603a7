import type { BarCondition } from '../../ui/model/conditionalLines/conditionalLineBars'
import { addConditionalLineItem, setActivatedConditionalLine } from '../../ui/store/conditionalLine'
import type { AppStore } from '../../ui/store/rootReducer'
import { getSelectedIds } from '../../ui/store/select/selection'
import { addShape } from '../../ui/store/watchface/newLayers'
import { addAnalogClock } from './analogClock'
import { set, settle } from './layers'
import { addPictures } from './pictures'

const SHADOW = '#00202A61'
const HOUR = 3600

/** Two fish tell the time, a dragonfly the seconds. The pond answers to the night, a low battery and a day well walked. */
export async function drawKoiPond(store: AppStore): Promise<void> {
  await addPictures(store, 'image', 'image/background_pond.png')
  settle(store, { name: 'Water' })
  const numbers = Array.from({ length: 15 }, (_, index) => String(index + 1).padStart(2, '0'))
  await addPictures(store, 'animation', ...numbers.map(number => `image_sequence/ripple/ripple_${number}.png`))
  settle(store, { name: 'Ripples' })
  await addPictures(store, 'index', 'index/hour_lily.png')
  settle(store, { name: 'Lily pad shadows', at: [5, 8], color: SHADOW })
  await addPictures(store, 'index', 'index/hour_lily.png')
  settle(store, { name: 'Lily pads' })
  store.dispatch(addShape({ shape: 'Rectangle' }))
  settle(store, { name: 'Night', at: [0, 0], size: [450, 450], color: '#04103AA1' })
  showOnly(store, 'Time', [0, 6 * HOUR], [20 * HOUR, 24 * HOUR])
  await addPictures(store, 'index', 'index/hour_lotus.png')
  set(store, 'index', { indexType: 'custom', number: 4 })
  settle(store, { name: 'Lotus flowers', isAlwaysOn: true })
  await addPictures(store, 'image', 'image/frog.png')
  settle(store, { name: 'Frog', at: [300, 373] })
  showOnly(store, 'Battery', [0, 20])
  await addAnalogClock(store, SHADOW, [
    { file: 'hour_koi', name: 'Hour', shadowAt: [188, 108], isAlwaysOn: true },
    { file: 'min_koi', name: 'Minute', shadowAt: [196, 44], isAlwaysOn: true },
    { file: 'sec_koi', name: 'Second', shadowAt: [184, 32] },
  ])
  await addPictures(store, 'image', 'image/butterfly.png')
  settle(store, { name: 'Butterfly', at: [238, 8] })
  showOnly(store, 'Steps', [100, 100])
}

/** Draws the ranges on the selected layer's timeline. Steps and battery count in per cent, the time in seconds. */
function showOnly(
  { dispatch, getState }: AppStore,
  condition: BarCondition,
  ...ranges: (readonly [start: number, end: number])[]
): void {
  for (const id of getSelectedIds(getState())) {
    dispatch(setActivatedConditionalLine({ id, activatedCondition: condition }))
    for (const [index, [start, end]] of ranges.entries()) {
      const item = { id, barId: String(index), start, end }
      dispatch(addConditionalLineItem({ conditionIndex: condition, item }))
    }
  }
}
