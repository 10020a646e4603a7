import { getResourceRef } from '../../model/styles/shownResource'
import { useElementValue } from '../../store/hooks'
import { useSurface } from '../surface'

/** The file or font of the style that the surface shows. */
export function useResource(id: string): string | undefined {
  const { styleIndex, hasDefaultLook } = useSurface()
  return useElementValue(id, element => getResourceRef(element, styleIndex ?? (hasDefaultLook ? 0 : undefined)))
}
