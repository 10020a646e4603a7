import type { SequenceFrame } from '../../../share/types/propertyValues'

// The images of a sequence in the order in which they play. Places count from 0.

type Frames = readonly SequenceFrame[]

/** Puts the frames at the places before the one at the target, in the order that they have. */
export function moveFrames(frames: Frames, places: readonly number[], target: number): SequenceFrame[] {
  const moved = new Set(places)
  const others = (part: Frames, start: number) => part.filter((_, index) => !moved.has(start + index))
  return [...others(frames.slice(0, target), 0), ...getFrames(frames, places), ...others(frames.slice(target), target)]
}

/** Leaves the frames out. Of a whole sequence the one that was picked first stays, since an empty one shows nothing. */
export function removeFrames(frames: Frames, places: readonly number[]): SequenceFrame[] {
  const removed = new Set(places.filter(place => place in frames))
  const [first] = removed
  if (first !== undefined && removed.size === frames.length) {
    removed.delete(first)
  }
  return frames.filter((_, index) => !removed.has(index))
}

export function getFrames(frames: Frames, places: readonly number[]): SequenceFrame[] {
  const wanted = new Set(places)
  return frames.filter((_, index) => wanted.has(index))
}

/** Removes the marks of a drag, which some stored projects still hold. */
export const unmarkFrames = (frames: Frames): Frames =>
  frames.some(({ needDelete }) => needDelete)
    ? frames.map(({ name, path, frameCount }) => ({ name, path, frameCount, needDelete: false }))
    : frames
