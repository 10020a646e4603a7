import type { ProjectSettings } from '../../share/types/projectDocument'
import type { AppStore } from '../../ui/store/rootReducer'
import { drawBlueHour } from './blueHour'
import { drawEveningHills } from './eveningHills'
import { drawKoiPond } from './koiPond'
import { drawNightRun } from './nightRun'

export type SampleFace = {
  /** Draws the sample into an empty face. */
  draw: (store: AppStore) => void | Promise<void>
  kind: Pick<ProjectSettings, 'profileType' | 'shape' | 'width' | 'height'>
}

export const WATCH = { profileType: 'watch', shape: 'circle', width: 450, height: 450 } as const
const PHONE = { profileType: 'mobile', shape: 'rectangle', width: 1080, height: 1080 } as const

/** The samples by their names. */
export const SAMPLE_FACES: Readonly<Record<string, SampleFace>> = {
  'Blue Hour': { draw: drawBlueHour, kind: WATCH },
  'Koi Pond': { draw: drawKoiPond, kind: WATCH },
  'Night Run': { draw: drawNightRun, kind: WATCH },
  'Evening Hills': { draw: drawEveningHills, kind: PHONE },
}
