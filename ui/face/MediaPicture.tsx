import { isAnimatedFile } from '../desktop/animatedFiles'
import { loadable } from '../desktop/files'
import { getFrameUrl, useFirstFrame } from './frames'

/** A stored image or animation as a still picture, in the size that its surroundings give to an `img`. */
export function MediaPicture({ address }: { address: string }) {
  const isAnimated = isAnimatedFile(address)
  const frame = useFirstFrame(isAnimated ? address : undefined)
  const source = isAnimated ? getFrameUrl(frame) : loadable(address)
  return source ? <img alt="" src={source} decoding="async" draggable={false} /> : null
}
