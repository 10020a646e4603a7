/*
 * Opens the dialogs that import pictures, over a host whose files are the sample PNGs. The answers
 * are provided once, as the module loads, and serve all stories here. show sets a workspace and
 * then lets the story open its dialog. Wherever the host has to hand out a picture, getAddress
 * turns the path into the address of a sample, or into an empty string for an unknown path.
 */
import * as channel from '../share/constant/ipcMessages'
import { getFileName } from '../share/util/fileTypes'
import { provideHost } from '../ui/desktop/hostMessages'
import { DialogWrapperGroup } from '../ui/frame/dialogViews'
import { openDialog } from '../ui/store/dialogs'
import { setImportMultimediaThumbnailDialogWrapperState } from '../ui/store/editor/editor'
import { setWorkspacePath } from '../ui/store/preferences'
import type { AppStore } from '../ui/store/rootReducer'
import { getAllElements } from '../ui/store/select/face'
import { changeCurrentElements } from '../ui/store/watchface/selection'
import { WithFace } from './page/WithFace'

/**
 * With eager the addresses are there at once, keyed by path, so nothing has to be awaited before
 * the lists below are made.
 */
const samples = import.meta.glob<string>('../resources/sample/{image,watch hand}/*.png', {
  query: '?url',
  import: 'default',
  eager: true,
})
const paths = Object.keys(samples)
const toFile = (path: string) => ({ name: getFileName(path), path })
/** A path can have a number behind it, so that one sample stands for many files. */
const getAddress = (path: string) => samples[path.replace(/\?.*/, '')] ?? ''

/** Whoever asks for a file gets the hand of a fish. Copies are the samples themselves. */
provideHost({
  [channel.IPC_MESSAGE_CHECK_VALID_WORKSPACE]: () => true,
  [channel.IPC_MESSAGE_OPEN_GENERAL_DIALOG]: () => paths.filter(path => path.includes('min_koi')),
  'util:are-files-of-kind': (_kind, files) => files.map(() => true),
  // The same folder as in the glob, so that paths built on it can match the keys of samples.
  [channel.IPC_MESSAGE_GET_SAMPLE_RESOURCE_PATH]: () => '../resources/sample',
  'resource:small-picture': async file => getAddress(file),
  // Keeps the keys of the request and puts a sample's address where the copy's would be. A path
  // "a.png?7" is looked up as "a.png".
  [channel.IPC_MESSAGE_COPY_FILES]: async files =>
    Object.fromEntries(Object.entries(files).map(([key, { path }]) => [key, getAddress(path)])),
})

const show = (open: (store: AppStore) => void) => (
  <WithFace
    face="styles"
    prepare={store => {
      store.dispatch(setWorkspacePath({ workspacePath: '/home' }))
      open(store)
    }}
  >
    <DialogWrapperGroup />
  </WithFace>
)

/**
 * Takes the files now and the store later, when show's prepare step calls it.
 */
const openComponents = (files: readonly string[]) => (store: AppStore) =>
  store.dispatch(openDialog('ImportFileDialog', { files: files.map(toFile) }))
export const AddComponents = () => show(openComponents(paths.slice(-8)))
/**
 * The index behind the path keeps all thousand paths distinct while the remainder walks round the
 * samples: with 30 samples, index 31 gives the second one with "?31" behind it.
 */
export const ThousandComponents = () =>
  show(openComponents(Array.from({ length: 1000 }, (_, index) => `${paths[index % paths.length]}?${index}`)))

const openClock = (type: 'addStyle' | 'imageSwap', title: string) => (store: AppStore) => {
  const clock = getAllElements(store.getState()).find(element => element.type === 'analogClock')
  // The dialog below gets no id, so the clock is marked by selecting it. In a face without an
  // analog clock the selection is emptied.
  store.dispatch(changeCurrentElements({ elements: clock ? [clock.id] : [] }))
  store.dispatch(openDialog('AnalogClockAddImageDialog', { title, type }))
}
export const ClockStyle = () => show(openClock('addStyle', 'Add Analog Clock Style'))
export const ClockSwap = () => show(openClock('imageSwap', 'Image swap'))
export const Sequence = () => show(({ dispatch }) => dispatch(openDialog('ImportImageSequenceDialog')))
export const Animation = () => show(({ dispatch }) => dispatch(openDialog('ImportMultimediaDialog')))
export const Preview = () =>
  show(({ dispatch }) => dispatch(setImportMultimediaThumbnailDialogWrapperState({ state: 'open', index: 0 })))
