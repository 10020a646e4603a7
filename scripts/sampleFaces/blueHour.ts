import type { AppStore } from '../../ui/store/rootReducer'
import { addText } from '../../ui/store/watchface/newLayers'
import { addAnalogClock } from './analogClock'
import { follow, settle, write } from './layers'
import { addPictures } from './pictures'

/** A classic watch: brushed blue dial, polished batons, a date and the moon over the sea. */
export async function drawBlueHour(store: AppStore): Promise<void> {
  await addPictures(store, 'image', 'image/background_sunburst.png')
  settle(store, { name: 'Dial' })
  await addPictures(store, 'analogHandCustom', 'watch hand/moon_disc.png')
  follow(store, 'MOON_PO', { roundCount: 0, subAngle: 180 })
  settle(store, { name: 'Moon', at: [175, 253] })
  await addPictures(store, 'image', 'image/moon_window.png')
  settle(store, { name: 'Sea', at: [169, 247] })
  await addPictures(store, 'image', 'image/dial_batons.png')
  settle(store, { name: 'Batons', isAlwaysOn: true })
  store.dispatch(addText())
  write(store, { text: '[DAY_WEEK_F]', font: 'Montserrat-Regular', size: 14, letterCase: 'uppercase' })
  settle(store, { name: 'Weekday', at: [125, 128], size: [200, 24], color: '#DFE9F5' })
  await addPictures(store, 'image', 'image/date_window.png')
  settle(store, { name: 'Date window', at: [378, 208], isAlwaysOn: true })
  store.dispatch(addText())
  write(store, { text: '[DAY_1_31]', font: 'Montserrat-Medium', size: 20 })
  settle(store, { name: 'Date', at: [378, 208], size: [48, 34], isAlwaysOn: true })
  await addAnalogClock(store, '#00000066', [
    { file: 'hour_classic', name: 'Hour', shadowAt: [212, 103], isAlwaysOn: true },
    { file: 'min_classic', name: 'Minute', shadowAt: [214, 35], isAlwaysOn: true },
    { file: 'sec_classic', name: 'Second', shadowAt: [214, 23], isAlwaysOn: false },
  ])
}
