import type { AnimationFrame } from '../../share/types/media'
import { createByteCache } from '../utils/byteCache'
import { createTurns } from '../utils/turns'
import { getAnimationFrames } from './animation'
import { getVersionKey } from './versionKey'

/** By their animation and their index. */
const known = createByteCache<AnimationFrame>(128 << 20, frame => frame.raw.byteLength)
export const forgetFrames = known.clear

/** A hundred frames of a whole watch face. */
const READ_AHEAD = 100 << 20

/** Several views may play the same animation. */
const inReadingTurn = createTurns()

/** A frame of an animation, decoded once. Nothing for an image without frames. */
export async function getFrame(file: string, frameIndex: number): Promise<AnimationFrame | undefined> {
  const version = await getVersionKey(file)
  const getKnown = () => known.get(`${version}#${frameIndex}`)
  const read = async () => {
    // Whoever asks for a later frame plays the animation. The first one is also asked for alone.
    const frames = await getAnimationFrames(file, frameIndex, frameIndex === 0 ? 0 : READ_AHEAD)
    for (const frame of frames) {
      known.set(`${version}#${frame.frameIndex}`, frame)
    }
    return frames[0]
  }
  return getKnown() ?? inReadingTurn(() => getKnown() ?? read())
}
