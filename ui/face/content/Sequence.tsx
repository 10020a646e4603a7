import { useMemo, useRef } from 'react'
import { loadable } from '../../desktop/files'
import { getAnimationImagesWithFrameCount } from '../../model/elements/derivedAccessors'
import { getAnimationImages, getAnimationLoopCount } from '../../model/elements/elementAccessors'
import type { ElementRecord } from '../../store/elementRecords'
import { useElementValue } from '../../store/hooks'
import { Picture } from '../paint/Picture'
import type { ContentProps } from './contentProps'
import { type Player, useFrames } from './useFrames'

const FRAMES_PER_SECOND = 15
/** Frames that are loaded before their turn. Loading all at once would stop the page when a long sequence appears. */
const LOADED_AHEAD = 15

/** A list of pictures, one after the other. */
export function Sequence({ id, around, player }: ContentProps & { player: Player }) {
  const images = useElementValue(id, getAnimationImages)
  const loopCount = useElementValue(id, getAnimationLoopCount)
  const pictures = useMemo(() => getAnimationImagesWithFrameCount(images), [images])
  const load = useLoaded()
  const getDuration = () => 1000 / FRAMES_PER_SECOND
  // Each second would start the sequence again before it has begun.
  const isHeld = useElementValue(id, isStartedEachSecond) && player.startDelay > 1
  const frame = useFrames(isHeld ? { ...player, state: 'stopped' } : player, {
    frameCount: pictures.length,
    loopCount,
    getDuration,
    async prepare(index) {
      const [next] = pictures.slice(index, index + LOADED_AHEAD).map(({ path }) => load(path))
      // A picture that can't be loaded has its turn all the same.
      await next?.decode().catch(() => {})
    },
  })
  return <Picture id={id} around={around} address={pictures[frame]?.path} />
}

const isStartedEachSecond = ({ categories }: ElementRecord): boolean =>
  categories.trigger?.properties.play.value === 'perSecond'

/** Keeps the pictures that were asked for, so that none is loaded again in the next run. */
function useLoaded(): (address: string) => HTMLImageElement {
  const loaded = useRef(new Map<string, HTMLImageElement>())
  return address => {
    const image = loaded.current.get(address) ?? Object.assign(new Image(), { src: loadable(address) })
    loaded.current.set(address, image)
    return image
  }
}
