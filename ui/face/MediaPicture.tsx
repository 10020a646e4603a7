import { getFileName } from '../../share/util/fileTypes'
import { isAnimatedFile } from '../desktop/animatedFiles'
import { loadable } from '../desktop/files'
import { splitExtension } from '../model/identifiers'
import { getFrameUrl, useFirstFrame } from './frames'
import { showOpaquePart } from './showOpaquePart'

export const getPictureName = (address: string): string => splitExtension(getFileName(address)).base

type MediaPictureProps = {
  address: string
  /** The name for screen readers. Empty where it stands beside the picture. */
  name?: string
  /** Leaves out the transparent border. */
  isCropped?: boolean
}

/** A stored image or animation as a still picture, in the size that its surroundings give to an `img`. */
export function MediaPicture({ address, name = getPictureName(address), isCropped }: MediaPictureProps) {
  const isAnimated = isAnimatedFile(address)
  const frame = useFirstFrame(isAnimated ? address : undefined)
  const source = isAnimated ? getFrameUrl(frame) : loadable(address)
  return source ? (
    <img alt={name} src={source} decoding="async" onLoad={isCropped ? showOpaquePart : undefined} />
  ) : null
}
