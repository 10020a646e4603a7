import type { AnimationFrame } from '../../share/types/media'
import { createTurns } from '../utils/turns'
import { getAnimationFrames } from './animation'
import { ResourceData } from './resourceData'
import { getVersionKey } from './versionKey'

/** Bytes of a hundred frames that are as large as a watch face. */
const READ_AHEAD = 100 << 20

/** Several views may play the same animation. */
const inReadingTurn = createTurns()

/** A frame of an animation, decoded once. Nothing for an image without frames. */
export async function getFrame(file: string, frameIndex: number): Promise<AnimationFrame | undefined> {
  const cache = ResourceData.getMultimediaDataMap()
  const version = await getVersionKey(file)
  const getKnown = () => cache.get(`${version}#${frameIndex}`)
  const read = async () => {
    // Whoever asks for a later frame plays the animation. The first one is also asked for alone.
    const frames = await getAnimationFrames(file, frameIndex, frameIndex === 0 ? 0 : READ_AHEAD)
    for (const frame of frames) {
      cache.set(`${version}#${frame.frameIndex}`, frame)
    }
    return frames[0]
  }
  return getKnown() ?? inReadingTurn(() => getKnown() ?? read())
}
