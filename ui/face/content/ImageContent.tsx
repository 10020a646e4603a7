/*
 * Shows one picture, either the element's own resource or the data of its complication part. The
 * chosen address is adjusted first, and the store decides whether it is drawn grey.
 */
import type { Element } from '../../../share/types/element'
import { useElementValue, useSteadyValue } from '../../store/hooks'
import { shouldApplyGrayScaleFilter } from '../../store/select/complicationData'
import { Picture } from '../paint/Picture'
import { useAdjustedPicture } from '../paint/useAdjustedPicture'
import type { ContentProps } from './contentProps'
import { usePartData } from './usePart'
import { useResource } from './useResource'

/** The designer's picture, or that of a complication. */
export function ImageContent({ id, around }: ContentProps) {
  const own = useResource(id)
  const part = usePartData(id)
  const data = typeof part?.data === 'string' ? part.data : undefined
  // The existence of a part decides, not its data. A part without a picture address gives
  // undefined, so the element's own picture doesn't appear in its place.
  const address = useAdjustedPicture(id, part ? data : own)
  const { complicationField, applyThemeColor } = useElementValue(id, element => ({
    complicationField: element.complicationField,
    applyThemeColor: element.applyThemeColor,
  }))
  const isGrey = useSteadyValue(
    state => shouldApplyGrayScaleFilter(state, { complicationField, applyThemeColor } as Element),
    applyThemeColor,
  )
  return <Picture id={id} around={around} address={address} isGrey={isGrey} />
}
