import { SAMPLE_FACES, type SampleFace } from '../../scripts/sampleFaces/faces'
import {
  IPC_MESSAGE_COPY_FILES,
  IPC_MESSAGE_COPY_MULTIMEDIA_FILES,
  IPC_MESSAGE_GET_SAMPLE_RESOURCE_PATH,
  IPC_MESSAGE_LOAD_MULTIMEDIA_FILE,
} from '../../share/constant/ipcMessages'
import type { CopySource } from '../../share/types/media'
import { type HostAnswers, provideHost } from '../../ui/desktop/hostMessages'
import { readImageSize } from '../../ui/desktop/images'
import { createAppStore } from '../../ui/flow/appStore'
import {
  updateBatteryInfo,
  updateDataSources,
  updateDateInfo,
  updateHeartRateInfo,
  updateSecondInDayInfo,
  updateStepInfo,
} from '../../ui/store/dataSource'
import type { AppStore } from '../../ui/store/rootReducer'
import { loadSettings } from '../../ui/store/setting'
import { initWatchfaceSlice } from '../../ui/store/watchface/document'
import { getWatchfaceInitialState } from '../../ui/store/watchface/state'

const samples = import.meta.glob<string>('../../resources/sample/**/*.{png,webp}', {
  query: '?url',
  import: 'default',
  eager: true,
})

/** Addresses of the samples' files, which are not copied. */
const getAddresses = (files: Record<string, CopySource>) =>
  Object.fromEntries(
    Object.entries(files).map(([key, { path }]) => [key, new URL(samples[path] ?? '', location.href).href]),
  )

const answers: HostAnswers = {
  [IPC_MESSAGE_GET_SAMPLE_RESOURCE_PATH]: () => '../../resources/sample',
  [IPC_MESSAGE_COPY_FILES]: getAddresses,
  [IPC_MESSAGE_COPY_MULTIMEDIA_FILES]: getAddresses,
  [IPC_MESSAGE_LOAD_MULTIMEDIA_FILE]: async url => {
    const { naturalWidth: width, naturalHeight: height } = await readImageSize(url)
    return { width, height }
  },
}

/** The faces that ship with the application, drawn by the flows of a store that has a host. */
export const sampleFaces = Object.fromEntries(
  Object.entries(SAMPLE_FACES).map(([name, face]) => [name, (store: AppStore) => drawSample(store, face)]),
)

/** Draws a sample by the actions of menus and panels. */
export async function drawSample({ dispatch }: AppStore, { draw, kind }: SampleFace): Promise<void> {
  const stop = provideHost(answers)
  const drawn = createAppStore()
  drawn.dispatch(loadSettings(kind))
  drawn.dispatch(initWatchfaceSlice(getWatchfaceInitialState({ w: kind.width, h: kind.height })))
  await draw(drawn)
  stop()
  const { setting, watchface } = drawn.getState()
  dispatch(loadSettings(setting))
  dispatch(initWatchfaceSlice(watchface.present))
  showMoment(dispatch)
}

/** Shows Wednesday, 28 October. */
function showMoment(dispatch: AppStore['dispatch']): void {
  dispatch(updateDateInfo({ YEAR: 2026, MON: 10, DAY_1_31: 28 }))
  dispatch(updateSecondInDayInfo({ SEC_IN_DAY: (10 * 60 + 8) * 60 + 32 }))
  dispatch(updateDataSources({ MOON_PO: 16 }))
  dispatch(updateBatteryInfo({ BATT_PER: 86 }))
  dispatch(updateStepInfo({ SC_GOAL: 10000 }))
  dispatch(updateStepInfo({ SC: 6480 }))
  dispatch(updateHeartRateInfo({ HR: 72 }))
}
