import type { AppStore } from '../../ui/store/rootReducer'
import { drawBlueHour } from './blueHour'
import { drawKoiPond } from './koiPond'
import { drawNightRun } from './nightRun'

/** The samples by their names. Each draws itself into an empty face. */
export const SAMPLE_FACES: Readonly<Record<string, (store: AppStore) => Promise<void>>> = {
  'Blue Hour': drawBlueHour,
  'Koi Pond': drawKoiPond,
  'Night Run': drawNightRun,
}
