import { useEffect, useMemo, useRef } from 'react'
import type { Element } from '../../../share/types/element'
import { loadable } from '../../desktop/files'
import { getAnimationImagesWithFrameCount } from '../../model/elements/derivedAccessors'
import { getAnimationImages, getAnimationLoopCount } from '../../model/elements/elementAccessors'
import type { ElementRecord } from '../../store/elementRecords'
import { useElementValue } from '../../store/hooks'
import { Picture } from '../paint/Picture'
import type { ContentProps } from './content'
import { type Player, useFrames } from './useFrames'

const FRAMES_PER_SECOND = 15

/** A list of pictures, one after the other. */
export function Sequence({ id, around, player }: ContentProps & { player: Player }) {
  const images = useElementValue(id, element => getAnimationImages(element as Element))
  const loopCount = useElementValue(id, element => getAnimationLoopCount(element as Element))
  const pictures = useMemo(() => getAnimationImagesWithFrameCount(images), [images])
  usePreloaded(images)
  const getDuration = () => 1000 / FRAMES_PER_SECOND
  // Each second would start it again before it has begun.
  const isHeld = useElementValue(id, isStartedEachSecond) && player.startDelay > 1
  const frame = useFrames(isHeld ? { ...player, state: 'stopped' } : player, {
    frameCount: pictures.length,
    loopCount,
    getDuration,
  })
  return <Picture id={id} around={around} address={pictures[frame]?.path} />
}

const isStartedEachSecond = ({ categories }: ElementRecord): boolean =>
  categories.trigger?.properties.play.value === 'perSecond'

/** Keeps the pictures at hand, so that none flickers when its turn comes. */
function usePreloaded(images: readonly { path: string }[] | undefined): void {
  const kept = useRef<HTMLImageElement[]>([])
  useEffect(() => {
    kept.current = (images ?? []).map(({ path }) => Object.assign(new Image(), { src: loadable(path) }))
  }, [images])
}
