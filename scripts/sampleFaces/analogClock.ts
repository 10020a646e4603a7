import { createDefaultAnalogClock } from '../../ui/store/defaultAnalogClock'
import type { AppStore } from '../../ui/store/rootReducer'
import { getSingleElement } from '../../ui/store/select/selection'
import { changeCurrentElements } from '../../ui/store/watchface/selection'
import { type Look, settle } from './layers'
import { finishImport, swapPictures } from './pictures'

type Hand = Pick<Look, 'name' | 'isAlwaysOn'> & { file: string; shadowAt: Look['at'] }

/** The clock of the menu with other hands, each above the shadow that the menu hides below it. Hours come first. */
export async function addAnalogClock(store: AppStore, shadowColor: string, hands: readonly Hand[]): Promise<void> {
  await finishImport(store, () => createDefaultAnalogClock(store.dispatch))
  const layers = getSingleElement(store.getState())?.child ?? []
  const files = hands.flatMap(({ file }) => [file, file]).map(file => `watch hand/${file}.png`)
  await swapPictures(store, Object.fromEntries(layers.map(({ id }, index) => [id, files[index] ?? ''])))
  for (const [index, { name, isAlwaysOn, shadowAt }] of hands.entries()) {
    const [shadow, hand] = layers.slice(2 * index)
    select(store, shadow?.id)
    settle(store, { name: `${name} shadow`, at: shadowAt, color: shadowColor })
    select(store, hand?.id)
    settle(store, { name, isAlwaysOn })
  }
}

const select = ({ dispatch }: AppStore, id = '') => dispatch(changeCurrentElements({ elements: [id] }))
