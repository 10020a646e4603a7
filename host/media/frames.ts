import type { AnimationFrame } from '../../share/types/media'
import { ResourceData } from '../data/resourceData'
import { getAnimationFrame } from './animation'
import { getVersionKey } from './versionKey'

/** A frame of an animation, decoded once. Nothing for an image without frames. */
export async function getFrame(file: string, frameIndex: number): Promise<AnimationFrame | undefined> {
  const cache = ResourceData.getMultimediaDataMap()
  const key = `${await getVersionKey(file)}#${frameIndex}`
  const frame = cache.get(key) ?? (await getAnimationFrame(file, frameIndex))
  if (frame) cache.set(key, frame)
  return frame
}
