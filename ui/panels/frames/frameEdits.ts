import type { SequenceFrame } from '../../../share/types/propertyValues'
import { moveFrames, unmarkFrames } from '../../model/elements/sequenceFrames'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import type { AppStore } from '../../store/rootReducer'
import { findElementById } from '../../store/select/face'
import { setProperty } from '../../store/watchface/properties'

type Frames = readonly SequenceFrame[]

const NO_FRAMES: Frames = []

export const getSequence = ({ getState }: AppStore, id: string): Frames =>
  findElementById(getState(), id)?.categories.animation?.properties.images.value ?? NO_FRAMES

/** Makes one undo step, or none when the sequence stays as it is. */
export function editSequence(store: AppStore, id: string, edit: (frames: Frames) => Frames): void {
  const before = getSequence(store, id)
  const after = edit(before)
  if (after.length !== before.length || after.some((frame, index) => frame !== before[index])) {
    const propValue = [...after]
    dispatchUndoable(store.dispatch, setProperty({ id, category: 'animation', propName: 'images', propValue }))
  }
}

export const setFrameCount = (store: AppStore, id: string, index: number, frameCount: number): void =>
  editSequence(store, id, frames => frames.with(index, { ...(frames[index] as SequenceFrame), frameCount }))

/** Frames stay where they would land among themselves. */
export const dropFrames = (store: AppStore, id: string, places: readonly number[], target: number): void =>
  editSequence(store, id, frames => (places.includes(target) ? frames : moveFrames(frames, places, target)))

/** Without marks in the file, looking at a sequence costs no undo step. */
export const forgetFrameMarks = (store: AppStore, id: string): void => editSequence(store, id, unmarkFrames)
