/*
 * Makes a single picture of an image repeated at computed angles and shows it as an ordinary
 * Picture. useCompositeIndex gathers image, size and angles into one piece of work for
 * useLatestWork, and the PNG bytes that come back are turned into a picture address.
 */
import { useMemo } from 'react'
import { toBase64 } from '../../../share/util/codec'
import { useElementValue, useSteadyValue } from '../../store/hooks'
import { getSetting } from '../../store/select/settings'
import {
  getCompositedIndexBuffer,
  getKnownIndexBuffer,
  getRingAngles,
  getRingSize,
} from '../../wff/pictures/indexRings'
import { Picture } from '../paint/Picture'
import { toPictureUrl, useAdjustedPicture } from '../paint/useAdjustedPicture'
import { useLatestWork } from '../paint/useLatestWork'
import type { ContentProps } from './contentProps'
import { useResource } from './useResource'

const MAX_COMPOSITE_TIMEOUT = 240

/** One picture, repeated around the face. */
export function IndexRing({ id, around }: ContentProps) {
  const png = useCompositeIndex(id)
  const address = useMemo(() => png && toPictureUrl(toBase64(png)), [png])
  return <Picture id={id} around={around} address={useAdjustedPicture(id, address, png)} />
}

function useCompositeIndex(id: string): Uint8Array | undefined {
  const image = useResource(id)
  const index = useElementValue(id, ({ categories }) => categories.index?.properties)
  const { width, height } = useSteadyValue(getSetting)
  // The memo keeps the same ring object until one of its inputs changes, so a mere render brings
  // no new work. Without an image there is no ring.
  const ring = useMemo(() => {
    const { baseSize, rangeStart, rangeEnd, number } = index ?? {}
    const size = getRingSize(baseSize?.value, { w: width, h: height })
    // Missing settings mean one picture and a range from 0 to 360.
    const angles = getRingAngles(rangeStart?.value ?? 0, rangeEnd?.value ?? 360, number?.value ?? 1)
    return image ? { image, size, angles } : undefined
  }, [image, index, width, height])
  return useLatestWork(ring, getCompositedIndexBuffer, MAX_COMPOSITE_TIMEOUT, ring && getKnownIndexBuffer(ring))
}
